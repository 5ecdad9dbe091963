using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A row of the crowd that hops now and then, and higher after a blow.</summary>
public sealed class HoppingCrowd : Component
{
    const float SecondsPerHop = 1.1f, SecondsToCalmDown = 1.5f;

    /// <summary>How high the crowd hops, in units of the art kit.</summary>
    const float CalmHeight = 5, ExcitedHeight = 16;

    /// <summary>How far this row is ahead of the others, as a fraction of a hop.</summary>
    [Authored] internal float ahead;
    [InjectOptional] readonly StageCamera? stageCamera;
    Vector3 restingPosition;
    float excitement;

    protected override void Created() => restingPosition = Transform.LocalPosition;

    protected override void Frame()
    {
        // The camera shakes when a blow lands.
        excitement = stageCamera?.ShakeOffset != null && stageCamera.ShakeOffset != Vector2.Zero ? 1 : MathF.Max(0, excitement - World.Time.Delta / SecondsToCalmDown);
        float hop = MathF.Abs(MathF.Sin((World.Time.Phase(SecondsPerHop) + ahead) * MathF.PI)) * float.Lerp(CalmHeight, ExcitedHeight, excitement);
        Transform.LocalPosition = restingPosition + new Vector3(0, BattleLine.FromPixels(hop), 0);
    }
}
