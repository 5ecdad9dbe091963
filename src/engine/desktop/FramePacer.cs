namespace Vell.Engine;

/// <summary>
/// Keeps motion even. A monitor shows frames at fixed intervals, while the program's own clock jitters around them: each frame is told the
/// whole number of intervals it stands for, and the small rest is spread over the next frames, so that no time is lost.
/// </summary>
public sealed class FramePacer(double interval)
{
    const double Tolerance = .4, Correction = .1;

    double last = double.NaN, remainder;

    /// <summary>The time from frame to frame that is aimed at, in seconds: a whole number of the monitor's pictures.</summary>
    public double Interval { get; set; } = interval;

    /// <summary>How many of the monitor's pictures show the same frame, for a frame rate of at least the wanted one; -1 wants all.</summary>
    public static int GetSwapInterval(int refreshRate, int frameRate) => frameRate <= 0 ? 1 : Math.Max(1, (refreshRate + 1) / frameRate);

    /// <summary>
    /// When the next frame may begin at the earliest. Only counts where the driver does not wait for the monitor by itself: some systems
    /// say 59 for a monitor that shows 59.95 pictures, and whoever waited that long would miss one every other second.
    /// </summary>
    public double NextStart => last + Interval * .98;

    /// <summary>The seconds to move the game on by, for a frame that begins now.</summary>
    public double Begin(double now)
    {
        double passed = double.IsNaN(last) ? Interval : Math.Max(now - last, 0);
        last = now;
        double whole = Math.Max(Math.Round(passed / Interval), 1) * Interval;
        double even = Math.Abs(passed - whole) < Interval * Tolerance ? whole : passed;
        remainder += passed - even;
        double step = Math.Max(even + remainder * Correction, 0);
        remainder -= step - even;
        return step;
    }

    /// <summary>After a pause: what passed in it is no frame's time.</summary>
    public void Restart() => (last, remainder) = (double.NaN, 0);
}
