using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

public enum RefreshTimerMode
{
    Always = 0,
    OncePerEnable = 1,
}

/// <summary>Runs the responses of its object after a random time, once or repeatedly.</summary>
public class DispatcherOnTimer : VantrelInitializableBehaviour
{
    [VantrelInject] readonly ActionResponseEmitter emitter = null!;

    [Authored] RefreshTimerMode refreshMode = RefreshTimerMode.Always;
    [Authored] float minTimeBetweenDispatch = 0.5f;
    [Authored] float maxTimeBetweenDispatch = 1;
    [Authored] bool restartOnReEnable;

    /// <summary>The remaining time in seconds. The timer isn't running if this is 0 or less.</summary>
    float timer;

    public void RefreshTimer() => timer = World.Random.Range(minTimeBetweenDispatch, maxTimeBetweenDispatch);

    protected override void InitializedThenEnabled()
    {
        if (timer <= 0 || restartOnReEnable) RefreshTimer();
    }

    protected override void Frame()
    {
        if (timer <= 0) return;
        timer -= World.Time.Delta;
        if (timer > 0) return;
        if (refreshMode == RefreshTimerMode.Always) RefreshTimer();
        emitter.EmitResponse(null, null, false);
    }
}
