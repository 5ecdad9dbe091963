namespace Vell.Engine;

/// <summary>
/// A timer that keeps motion smooth. A monitor shows frames at fixed intervals, but the program's own clock jitters around them. So the
/// time step of each frame is rounded to a whole number of intervals, and the small remainder is spread over the next frames, so that no
/// time is lost.
/// </summary>
public sealed class FramePacer(double interval)
{
    /// <summary>How far a frame's time may be from a whole number of intervals to be rounded, as a fraction of an interval.</summary>
    const double Tolerance = .4;

    /// <summary>The fraction of the remainder that is added to each frame.</summary>
    const double Correction = .1;

    double last = double.NaN, remainder;

    /// <summary>The target time from frame to frame, in seconds. It is a multiple of the monitor's refresh interval.</summary>
    public double Interval { get; set; } = interval;

    /// <summary>
    /// Returns for how many refreshes of the monitor each frame is shown, to reach at least the given frame rate. -1 asks for the full
    /// refresh rate.
    /// </summary>
    public static int GetSwapInterval(int refreshRate, int frameRate) =>
        // Adds 1, because some systems report 59 Hz for a monitor that runs at nearly 60.
        frameRate <= 0 ? 1 : Math.Max(1, (refreshRate + 1) / frameRate);

    /// <summary>
    /// The earliest time at which the next frame may begin. It only matters if the driver doesn't wait for the monitor by itself. It lies a
    /// little before the interval's end, because some systems report 59 Hz for a monitor that runs at 59.95 Hz; waiting longer would miss
    /// about one refresh per second.
    /// </summary>
    public double NextStart => last + Interval * .98;

    /// <summary>Returns the time step in seconds for a frame that begins now.</summary>
    public double Begin(double now)
    {
        double elapsed = double.IsNaN(last) ? Interval : Math.Max(now - last, 0);
        last = now;
        double roundedStep = Math.Max(Math.Round(elapsed / Interval), 1) * Interval;
        double smoothedStep = Math.Abs(elapsed - roundedStep) < Interval * Tolerance ? roundedStep : elapsed;
        remainder += elapsed - smoothedStep;
        double step = Math.Max(smoothedStep + remainder * Correction, 0);
        remainder -= step - smoothedStep;
        return step;
    }

    /// <summary>Starts again after a pause, which doesn't count as the time of a frame.</summary>
    public void Restart() => (last, remainder) = (double.NaN, 0);
}
