namespace Vell.App.Debug;

/// <summary>Delays every frame, as on a slow device.</summary>
public sealed class TankFramerate : Component
{
    /// <summary>In seconds. Each frame is delayed by a random time between the two.</summary>
    [Authored] public float DelayPerFrame = 1 / 30f, MaxDelayPerFrame = 1 / 30f;

    protected override void Frame() => Thread.Sleep(TimeSpan.FromSeconds(World.Random.Range(DelayPerFrame, MaxDelayPerFrame)));
}
