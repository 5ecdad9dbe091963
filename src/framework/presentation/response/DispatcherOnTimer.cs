using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

public enum RefreshTimerMode
{
    /// <summary>The timer starts again each time it has run out.</summary>
    Always = 0,

    /// <summary>After the timer has run out, it only starts again when the component is enabled again.</summary>
    OncePerEnable = 1,
}

/// <summary>Runs the responses of its object after a random time, once or repeatedly.</summary>
public class DispatcherOnTimer : VantrelInitializableBehaviour
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    [Authored] RefreshTimerMode refreshMode = RefreshTimerMode.Always;
    [Authored] float minTimeBetweenDispatch = 0.5f;
    [Authored] float maxTimeBetweenDispatch = 1;

    /// <summary>Whether a timer that hadn't run out when the component was disabled starts again from the beginning. If false, it continues.</summary>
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
        emitter.EmitResponse();
    }
}
