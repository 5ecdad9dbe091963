using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

// This part of the class draws the trail on the ground. When the model takes off, the trail stays behind and fades.
public sealed partial class TorkAnimationRig
{
    /// <summary>The model's trails are copies of this one. Null if it leaves none.</summary>
    [Authored] public TrailRenderer? TrailTemplate;

    [Inject] readonly Instantiator instantiator = null!;

    readonly BooleanLensManager onGroundManager = new();
    readonly List<TrailRenderer> previous = [];
    TrailRenderer? current;

    /// <summary>Has a lens while the model touches the ground.</summary>
    public BooleanLensManager OnGroundManager => onGroundManager;

    /// <summary>The model counts as touching the ground while the lens is held.</summary>
    public IDestructibleLens CreateGroundTrailLens()
    {
        var lens = onGroundManager.CreateLens();
        lens.Always(TryEndCurrentTrail);
        if (!current.IsAlive() && TrailTemplate != null) current = instantiator.Copy(TrailTemplate, Transform);
        return lens;
    }

    /// <summary>Removes all trails, for a model that is moved to another place.</summary>
    public void ResetTrails()
    {
        foreach (var trail in previous) trail.Object.Destroy();
        previous.Clear();
        if (current.IsAlive()) current.Object.Destroy();
        current = null;
    }

    protected override void Destroyed() => ResetTrails();

    void TryEndCurrentTrail()
    {
        if (onGroundManager.AnyLensesExist() || !current.IsAlive()) return;
        current.Transform.SetParent(null);
        previous.Add(current);
        current = null;
    }

    void RemoveFadedTrails()
    {
        for (int i = previous.Count - 1; i >= 0; i--)
        {
            if (previous[i].PointCount > 1) continue;
            previous[i].Object.Destroy();
            previous.RemoveAt(i);
        }
    }
}
