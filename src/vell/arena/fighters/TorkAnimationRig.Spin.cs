using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Holds the model at an angle instead of its spin. The lens with the highest priority counts.</summary>
public interface ITorkRotationLens : IMutableDestructibleLens<float>
{
    float Priority { get; }
}

// This part of the class makes the model spin and sway.
public sealed partial class TorkAnimationRig
{
    sealed class TorkRotationLens : MutableLens<float>, ITorkRotationLens
    {
        public float Priority { get; set; }
    }

    /// <summary>Spins about its z axis. Null if nothing spins.</summary>
    [Authored] public Transform? RotatableTorkArt;

    /// <summary>Sways about its z axis. Null if nothing sways.</summary>
    [Authored] public Transform? WobbleTransform;

    /// <summary>In degrees per second, for a model at full strength.</summary>
    [Authored] public float BaseRotationRate = 1200;

    /// <summary>In degrees to each side.</summary>
    [Authored] public float BaseWobble;

    /// <summary>Seconds to sway there and back.</summary>
    [Authored] public float WobbleTime = 1;

    readonly LensManager<MutableLens<float>, float> wobbleDegreesManager = new(0);
    readonly LensManager<TorkRotationLens> rotationAngleManager = new();

    /// <summary>The lens adds to the degrees by which the model sways.</summary>
    public IMutableDestructibleLens<float> CreateWobbleDegreesLens() => wobbleDegreesManager.CreateLens();

    public ITorkRotationLens CreateRotationAngleLens(float priority)
    {
        var lens = rotationAngleManager.CreateLens();
        lens.Priority = priority;
        return lens;
    }

    void Turn(float liveliness)
    {
        if (RotatableTorkArt.IsAlive())
            RotatableTorkArt.LocalEulerAngles = new(0, 0, rotationAngleManager.Winner(static lens => lens.Priority)?.Data
                ?? RotatableTorkArt.LocalEulerAngles.Z + BaseRotationRate * liveliness * World.Time.Delta);
        if (WobbleTransform.IsAlive())
            WobbleTransform.LocalEulerAngles = new(0, 0,
                (BaseWobble + wobbleDegreesManager.SumLensValues()) * MathF.Sin(World.Time.Phase(WobbleTime) * MathF.Tau));
    }
}
