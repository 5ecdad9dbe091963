namespace Vell.App.Debug;

/// <summary>Makes every frame take as long as on a slow device.</summary>
public sealed class TankFramerate : Component
{
    /// <summary>Seconds; each frame takes some time between them.</summary>
    [Authored] public float DelayPerFrame = 1 / 30f, MaxDelayPerFrame = 1 / 30f;

    protected override void Frame() => Thread.Sleep(TimeSpan.FromSeconds(World.Random.Range(DelayPerFrame, MaxDelayPerFrame)));
}
