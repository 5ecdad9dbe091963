namespace Vell.Engine;

/// <summary>The clocks of a world. Game time follows <see cref="Scale"/> and stands still at 0; unscaled time never does.</summary>
public sealed class WorldTime(TimeProvider clock)
{
    /// <summary>
    /// How far a frame's time may be from a whole number of fixed steps to count as that number, as a fraction. Hardly any monitor runs at exactly
    /// 60 Hz.
    /// </summary>
    const double StepTolerance = .05;

    /// <summary>
    /// For how many frames after the last short ones frames still count as short. A slow computer often misses refreshes of a fast monitor.
    /// </summary>
    const int FramesUntilLong = 60;

    readonly long startedAt = clock.GetTimestamp();
    long frameStartedAt = clock.GetTimestamp();

    /// <summary>Seconds of game time since the last frame.</summary>
    public float Delta { get; private set; }
    public float UnscaledDelta { get; private set; }

    /// <summary>
    /// The unscaled delta of the previous frame. A finger that came down during that frame may have been moving since then, which matters
    /// for its speed.
    /// </summary>
    public float UnscaledDeltaBefore { get; private set; }
    public float Now => (float)ExactNow;
    public float UnscaledNow => (float)ExactUnscaledNow;

    /// <summary>Real seconds since the world was created. Also advances within a frame and during pauses.</summary>
    public float RealSinceStart => (float)clock.GetElapsedTime(startedAt).TotalSeconds;

    /// <summary>Real seconds since this frame began.</summary>
    public double SinceFrameStart => clock.GetElapsedTime(frameStartedAt).TotalSeconds;

    /// <summary>The device's time. The game's own time service corrects it with the server's.</summary>
    public DateTime UtcNow => clock.GetUtcNow().UtcDateTime;
    public TimeProvider Clock => clock;
    public int FrameCount { get; private set; }

    public float Scale { get; set; } = 1;

    /// <summary>The length of a fixed step in game seconds; 0 turns fixed steps off.</summary>
    public float FixedDelta { get; set; } = .02f;

    /// <summary>The number of fixed steps so far.</summary>
    internal int StepCount { get; private set; }

    /// <summary>The position of this frame between the last two fixed steps, from 0 to 1. Always 1 unless frames are shorter than steps.</summary>
    internal float StepProgress => shortFramesLeft > 0 ? (float)Math.Clamp(fixedStepsDue, 0, 1) : 1;

    /// <summary>The most time that a single frame can add to game time, in unscaled seconds.</summary>
    public float MaximumDelta { get; set; } = 1f / 3;

    /// <summary>The frame rate that the game asks for, in frames per second; -1 leaves it to the screen.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>
    /// Returns the phase of an endless oscillation with the given period in seconds, from 0 to 1. Uses the exact time, because with the
    /// float <see cref="Now"/> the motion would become jerky after some days.
    /// </summary>
    public float Phase(double period) => (float)(ExactNow / period % 1);

    /// <inheritdoc cref="Phase"/>
    public float UnscaledPhase(double period) => (float)(ExactUnscaledNow / period % 1);

    internal double ExactNow { get; private set; }
    internal double ExactUnscaledNow { get; private set; }

    /// <summary>
    /// The game time that fixed steps still have to cover. Counted in steps instead of seconds: slow motion shortens the steps, and seconds
    /// that are left over from before would suddenly become many of them.
    /// </summary>
    double fixedStepsDue;

    /// <summary>Whether the last frame was shorter than a fixed step.</summary>
    bool wasShort;

    /// <summary>For how many frames, including this one, frames in general count as shorter than fixed steps.</summary>
    int shortFramesLeft;

    internal void BeginFrame(double elapsed)
    {
        (clock as ManualClock)?.Advance(TimeSpan.FromSeconds(elapsed));
        FrameCount++;
        frameStartedAt = clock.GetTimestamp();
        (UnscaledDeltaBefore, UnscaledDelta) = (UnscaledDelta, (float)elapsed);
        ExactUnscaledNow += elapsed;
        Delta = (float)(Math.Min(elapsed, MaximumDelta) * Math.Max(0, Scale));
        ExactNow += Delta;
        if (FixedDelta <= 0) return;
        // Without rounding, some frames would have two steps or none, and whatever moves in steps would stutter.
        double steps = (double)Delta / FixedDelta, wholeSteps = Math.Round(steps);
        fixedStepsDue += Math.Abs(steps - wholeSteps) < wholeSteps * StepTolerance ? wholeSteps : steps;
        // A single short frame doesn't count, because it only makes up for a long one before it. Each change makes StepProgress jump, which would stop
        // pictures or move them back.
        bool isShort = steps < 1 - StepTolerance;
        if (isShort && wasShort) shortFramesLeft = FramesUntilLong;
        else if (shortFramesLeft > 0) shortFramesLeft--;
        wasShort = isShort;
    }

    /// <summary>Takes one fixed step off the game time that has passed. Returns false if there isn't enough left for one.</summary>
    internal bool TakeFixedStep()
    {
        // The tolerance prevents rounding errors from skipping a step when frames and steps are equally long.
        if (FixedDelta <= 0 || fixedStepsDue < 1 - 1e-4) return false;
        fixedStepsDue--;
        StepCount++;
        return true;
    }
}
