using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

// This part of the class draws the trail on the ground. When the model takes off, the trail stays behind and fades.
public sealed partial class TorkAnimationRig
{
    /// <summary>The model's trails are copies of this one. Null if it leaves none.</summary>
    [Authored] public TrailRenderer? TrailTemplate;

    [Inject] readonly Instantiator instantiator = null!;

    readonly BooleanLensManager onGroundManager = new();
    readonly List<TrailRenderer> endedTrails = [];
    TrailRenderer? currentTrail;

    /// <summary>Has a lens while the model touches the ground.</summary>
    public BooleanLensManager OnGroundManager => onGroundManager;

    /// <summary>The model counts as touching the ground while the lens is held.</summary>
    public IDestructibleLens CreateGroundTrailLens()
    {
        var lens = onGroundManager.CreateLens();
        lens.Always(TryEndCurrentTrail);
        if (!currentTrail.IsAlive() && TrailTemplate != null) currentTrail = instantiator.Copy(TrailTemplate, Transform);
        return lens;
    }

    /// <summary>Removes all trails, for a model that is moved to another place.</summary>
    public void ResetTrails()
    {
        foreach (var trail in endedTrails) trail.Object.Destroy();
        endedTrails.Clear();
        if (currentTrail.IsAlive()) currentTrail.Object.Destroy();
        currentTrail = null;
    }

    protected override void Destroyed() => ResetTrails();

    void TryEndCurrentTrail()
    {
        if (onGroundManager.AnyLensesExist() || !currentTrail.IsAlive()) return;
        currentTrail.Transform.SetParent(null);
        endedTrails.Add(currentTrail);
        currentTrail = null;
    }

    void RemoveFadedTrails()
    {
        for (int i = endedTrails.Count - 1; i >= 0; i--)
        {
            if (endedTrails[i].PointCount > 1) continue;
            endedTrails[i].Object.Destroy();
            endedTrails.RemoveAt(i);
        }
    }
}
