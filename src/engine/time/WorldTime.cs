namespace Vell.Engine;

/// <summary>The clocks of a world. Game time follows <see cref="Scale"/> and stands still at 0; unscaled time never does.</summary>
public sealed class WorldTime(TimeProvider clock)
{
    readonly long startedAt = clock.GetTimestamp();
    long frameStartedAt = clock.GetTimestamp();

    /// <summary>Seconds of game time since the last frame.</summary>
    public float Delta { get; private set; }
    public float UnscaledDelta { get; private set; }

    /// <summary>The same of the frame before. A finger that came down at some moment in it has been on its way since then when this one sees it move.</summary>
    public float UnscaledDeltaBefore { get; private set; }
    public float Now => (float)ExactNow;
    public float UnscaledNow => (float)ExactUnscaledNow;

    /// <summary>Real seconds since the world began, also within a frame and through pauses.</summary>
    public float RealSinceStart => (float)clock.GetElapsedTime(startedAt).TotalSeconds;

    /// <summary>Real seconds since this frame began.</summary>
    public double SinceFrameStart => clock.GetElapsedTime(frameStartedAt).TotalSeconds;

    /// <summary>The device's time; the game's own time service corrects it by the server's.</summary>
    public DateTime UtcNow => clock.GetUtcNow().UtcDateTime;
    public TimeProvider Clock => clock;
    public int FrameCount { get; private set; }

    public float Scale { get; set; } = 1;

    /// <summary>Game seconds of a fixed step; at 0 there are none.</summary>
    public float FixedDelta { get; set; } = .02f;

    /// <summary>The longest frame that game time accepts, in unscaled seconds.</summary>
    public float MaximumDelta { get; set; } = 1f / 3;

    /// <summary>Frames a second that the platform aims at; -1 leaves it to the screen.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>
    /// How much of its period, from 0 to 1, something has done by now that goes to and fro for ever. The float of <see cref="Now"/> would make
    /// it jerk after some days.
    /// </summary>
    public float Phase(double period) => (float)(ExactNow / period % 1);

    /// <inheritdoc cref="Phase"/>
    public float UnscaledPhase(double period) => (float)(ExactUnscaledNow / period % 1);

    internal double ExactNow { get; private set; }
    internal double ExactUnscaledNow { get; private set; }

    /// <summary>In steps, not in seconds: when slow motion begins, what is left over must not become a hundred small ones.</summary>
    double fixedStepsDue;

    internal void BeginFrame(double elapsed)
    {
        (clock as ManualClock)?.Advance(TimeSpan.FromSeconds(elapsed));
        FrameCount++;
        frameStartedAt = clock.GetTimestamp();
        (UnscaledDeltaBefore, UnscaledDelta) = (UnscaledDelta, (float)elapsed);
        ExactUnscaledNow += elapsed;
        Delta = (float)(Math.Min(elapsed, MaximumDelta) * Math.Max(0, Scale));
        ExactNow += Delta;
        if (FixedDelta > 0) fixedStepsDue += (double)Delta / FixedDelta;
    }

    /// <summary>Whether one more fixed step fits into the game time that has passed.</summary>
    internal bool TakeFixedStep()
    {
        // A little grace: frame and step of equal length must not drift into a skipped step.
        if (FixedDelta <= 0 || fixedStepsDue < 1 - 1e-4) return false;
        fixedStepsDue--;
        return true;
    }
}
