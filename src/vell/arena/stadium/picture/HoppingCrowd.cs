using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>A row of the crowd that hops now and then, and higher after a blow.</summary>
public sealed class HoppingCrowd : Component
{
    const float Rhythm = 1.1f, Calm = 5, Excited = 16, CalmsIn = 1.5f;

    /// <summary>How far this row is ahead of the others, as a fraction of a hop.</summary>
    [Authored] internal float ahead;
    [InjectOptional] readonly StageCamera? stageCamera;
    Vector3 place;
    float excitement;

    protected override void Created() => place = Transform.LocalPosition;

    protected override void Frame()
    {
        excitement = stageCamera?.ShakeOffset != null && stageCamera.ShakeOffset != Vector2.Zero ? 1 : MathF.Max(0, excitement - World.Time.Delta / CalmsIn);
        float hop = MathF.Abs(MathF.Sin((World.Time.Phase(Rhythm) + ahead) * MathF.PI)) * float.Lerp(Calm, Excited, excitement);
        Transform.LocalPosition = place + new Vector3(0, BattleLine.FromPixels(hop), 0);
    }
}
