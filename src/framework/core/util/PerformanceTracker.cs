namespace Kestra.Vantrel.Util;

/// <summary>Measures the frame rate over intervals.</summary>
public class PerformanceTracker : Component
{
    /// <summary>Seconds of real time.</summary>
    [Authored] public float AverageFPSInterval = 0.5f;

    // The duration and number of the frames in the current interval, and the seconds until it ends.
    float accum;
    int frames;
    float timeleft;

    public float AverageFPS { get; set; }

    protected override void Start()
    {
        timeleft = AverageFPSInterval;
        AverageFPS = World.Time.TargetFrameRate;
    }

    protected override void Frame()
    {
        timeleft -= World.Time.UnscaledDelta;
        accum += World.Time.UnscaledDelta;
        frames++;
        if (timeleft > 0) return;
        AverageFPS = frames / accum;
        (timeleft, accum, frames) = (AverageFPSInterval, 0, 0);
    }
}
