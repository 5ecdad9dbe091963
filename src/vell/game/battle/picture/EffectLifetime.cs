namespace Vell.Game.Battle;

/// <summary>Takes its object away after some seconds of game time.</summary>
public sealed class EffectLifetime : Component
{
    [Authored] public float Seconds = 1;

    protected override void Frame()
    {
        Seconds -= World.Time.Delta;
        if (Seconds <= 0) Object.Destroy();
    }
}
