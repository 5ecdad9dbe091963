/*
 * Checks how competing requests to a manager determine the time scale of the world. A request
 * holds until it is finished or its manager is destroyed, and the scale is read after a step
 * because that is when the test expects it to be updated.
 */
using Kestra.Vantrel.Util;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class TimeDilationTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_request_with_the_highest_priority_sets_the_time_scale_and_the_earliest_wins_a_tie()
    {
        var manager = test.Add<TimeDilationManager>();
        var time = test.World.Time;

        StepAndExpectScale(1);
        // The defaults: 50 fixed steps per second, and at most four of them in one frame.
        Assert.Equal((.02f, .08f), (time.FixedDelta, time.MaximumDelta));
        // A new request stops time until it is configured.
        var halfSpeed = manager.RequestOverride();
        StepAndExpectScale(0);
        // A maximum velocity of 0 means no limit.
        halfSpeed.Config = new(SmoothTime: 0, MaxVelocity: 0, TimeScale: .5f, Priority: 10);
        // This request ties with the first at priority 10 and loses as the later one. Its scale of
        // 2 shows only once the first has finished.
        manager.RequestOverride().Config = new(SmoothTime: 0, MaxVelocity: 0, TimeScale: 2, Priority: 10);
        StepAndExpectScale(.5f);
        // The pause beats both requests of priority 10.
        var pause = manager.PauseGame();
        StepAndExpectScale(0);
        // The length of a fixed step follows the scale down to 0.
        Assert.Equal(0, time.FixedDelta);
        pause.Finish();
        StepAndExpectScale(.5f);
        halfSpeed.Finish();
        StepAndExpectScale(2);
        // A pause ends at the latest with its manager.
        manager.PauseGame();
        StepAndExpectScale(0);
        manager.Object.Destroy();
        // The request for double speed was never finished, yet it ends with the manager too, and
        // the scale returns to 1.
        StepAndExpectScale(1);

        void StepAndExpectScale(float scale)
        {
            test.Step();
            Assert.Equal(scale, time.Scale);
        }
    }

    [Fact]
    public void Slow_motion_right_after_a_pause_never_speeds_time_up()
    {
        const float SlowMotion = .2f;
        var manager = test.Add<TimeDilationManager>();
        var pause = manager.PauseGame();
        test.Step(2);
        pause.Finish();
        // One step after the pause lets the scale recover before slow motion is requested.
        test.Step();
        manager.RequestOverride().Config = new(SmoothTime: .2f, MaxVelocity: 0, TimeScale: SlowMotion, Priority: 0);
        // Runs until the scale is within 0.05 of its target, that is at most 0.25.
        for (float previousScale = 1; previousScale > SlowMotion + .05f; previousScale = test.World.Time.Scale)
        {
            test.Step();
            // Each step may only lower the scale or keep it, and may not fall below the target.
            Assert.InRange(test.World.Time.Scale, SlowMotion, previousScale);
        }
    }
}
