using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Objects;

public sealed class FixedStepTests : IDisposable
{
    readonly TestWorld test = new();
    readonly StepCounter counter;

    public FixedStepTests() => counter = test.Add<StepCounter>();

    public void Dispose() => test.Dispose();

    [Fact]
    public void At_time_scale_0_frame_callbacks_run_but_fixed_steps_do_not()
    {
        // The game scales the length of fixed steps along with its time, so a pause sets both to 0.
        test.World.Time.Scale = test.World.Time.FixedDelta = 0;
        test.Step(10);
        Assert.Equal(10, counter.Frames);
        Assert.Equal(0, counter.FixedSteps);
        Assert.Equal(0, test.World.Time.Now);
    }

    [Fact]
    public void Switching_to_slow_motion_causes_no_burst_of_short_fixed_steps()
    {
        // Almost a whole step is due when the steps become a hundred times shorter.
        test.World.Time.FixedDelta = .02f;
        test.Step(seconds: .019);
        (test.World.Time.Scale, test.World.Time.FixedDelta) = (.01f, .0002f);
        test.Step(10, seconds: .02);
        Assert.InRange(counter.FixedSteps, 10, 11);
    }

    [Theory]
    [InlineData(60, 60)]
    [InlineData(60, 20)]
    [InlineData(30, 60)]
    public void Fixed_steps_keep_pace_with_game_time(int stepsPerSecond, int frameRate)
    {
        const int Seconds = 10;
        test.World.Time.FixedDelta = 1f / stepsPerSecond;
        test.RunSeconds(Seconds, frame: 1d / frameRate);
        Assert.InRange(counter.FixedSteps, Seconds * stepsPerSecond - 1, Seconds * stepsPerSecond);
    }

    [Theory]
    [InlineData(59.94)]
    [InlineData(60.06)]
    public void Each_frame_has_one_fixed_step_on_a_monitor_of_nearly_60_Hz(double refreshRate)
    {
        test.World.Time.FixedDelta = 1 / 60f;
        // Long enough for the difference to add up to two steps.
        for (int frame = 1; frame <= 2000; frame++)
        {
            test.Step(seconds: 1 / refreshRate);
            Assert.Equal(frame, counter.FixedSteps);
        }
    }

    sealed class StepCounter : Component
    {
        public int Frames, FixedSteps;

        protected override void Frame() => Frames++;
        protected override void FixedFrame() => FixedSteps++;
    }
}
