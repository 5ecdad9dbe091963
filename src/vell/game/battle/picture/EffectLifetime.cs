namespace Vell.Game.Battle;

/// <summary>
/// Ends an effect after some seconds of game time. An effect from the <see cref="EffectPool"/> goes back there, any other is destroyed.
/// </summary>
public sealed class EffectLifetime : Component
{
    [Authored] public float Seconds = 1;
    float secondsLeft;

    /// <summary>Where the effect goes when it ends. Null if it is to be destroyed.</summary>
    internal Stack<SceneObject>? Pool;

    public void EndIn(float seconds) => secondsLeft = seconds;

    protected override void Activated() => secondsLeft = Seconds;

    protected override void Frame()
    {
        secondsLeft -= World.Time.Delta;
        if (secondsLeft > 0) return;
        if (Pool == null)
        {
            Object.Destroy();
            return;
        }
        Object.SetActive(false);
        Pool.Push(Object);
    }
}
