using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

// The trail that the model leaves on the ground. Where it takes off, the trail stays behind and fades.
public sealed partial class TorkAnimationRig
{
    /// <summary>Its trails are copies of this one; null: it leaves none.</summary>
    [Authored] public TrailRenderer? TrailTemplate;

    [Inject] readonly Instantiator instantiator = null!;

    readonly BooleanLensManager onGroundManager = new();
    readonly List<TrailRenderer> previous = [];
    TrailRenderer? current;

    /// <summary>Has a lens while the model touches the ground.</summary>
    public BooleanLensManager OnGroundManager => onGroundManager;

    /// <summary>The model touches the ground while the lens is held.</summary>
    public IDestructibleLens CreateGroundTrailLens()
    {
        var lens = onGroundManager.CreateLens();
        lens.Always(TryEndCurrentTrail);
        if (!current.IsAlive() && TrailTemplate != null) current = instantiator.Copy(TrailTemplate, Transform);
        return lens;
    }

    /// <summary>For a model that is put somewhere else.</summary>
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
