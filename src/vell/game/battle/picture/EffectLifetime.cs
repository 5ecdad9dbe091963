namespace Vell.Game.Battle;

/// <summary>Ends an effect after some seconds of game time. One from the <see cref="EffectPool"/> rests there until it is wanted again.</summary>
public sealed class EffectLifetime : Component
{
    [Authored] public float Seconds = 1;
    float left;

    internal Stack<SceneObject>? Home;

    public void EndIn(float seconds) => left = seconds;

    protected override void Activated() => left = Seconds;

    protected override void Frame()
    {
        left -= World.Time.Delta;
        if (left > 0) return;
        if (Home == null)
        {
            Object.Destroy();
            return;
        }
        Object.SetActive(false);
        Home.Push(Object);
    }
}
