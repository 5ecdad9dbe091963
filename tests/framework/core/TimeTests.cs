/*
 * Checks what drives and follows game time: the time scale chosen from competing requests, damper
 * and spring functions, promise timeouts, coroutines and tweens. xUnit builds a new instance of
 * the class for each test, so every test has its own world, which Dispose ends. Most tests add
 * components, advance the world with Step or RunSeconds and then read the result. The damper and
 * spring tests need no frames, because they pass the time step themselves.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class TimeTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_request_with_the_highest_priority_sets_the_time_scale_and_the_earliest_wins_a_tie()
    {
        var manager = world.Add<TimeDilationManager>();
        var time = world.World.Time;
        void Expect(float scale)
        {
            world.Step();
            Assert.Equal(scale, time.Scale);
        }

        Expect(1);
        Assert.Equal((.02f, .08f), (time.FixedDelta, time.MaximumDelta));
        // A request without a Config already counts and stops time, hence the 0 on the next line.
        var half = manager.RequestOverride();
        Expect(0);
        half.Config = new(0, 0, .5f, 10);
        // Both requests end in 10, so the earlier one wins with .5. The 2 shows only after half
        // has finished.
        manager.RequestOverride().Config = new(0, 0, 2, 10);
        Expect(.5f);
        var pause = manager.PauseGame();
        Expect(0);
        Assert.Equal(0, time.FixedDelta);
        pause.Finish();
        Expect(.5f);
        half.Finish();
        Expect(2);
        manager.PauseGame();
        Expect(0);
        // The last pause and the override of 2 are still open here. Destroying their manager drops
        // both, and the scale returns to 1.
        manager.Object.Destroy();
        Expect(1);
    }

    [Fact]
    public void Slow_motion_right_after_a_pause_never_speeds_time_up()
    {
        var manager = world.Add<TimeDilationManager>();
        var pause = manager.PauseGame();
        world.Step(2);
        pause.Finish();
        world.Step();
        manager.RequestOverride().Config = new(.2f, 0, .2f, 0);
        // Each scale is the upper bound for the next, so a single rise fails the test. The loop
        // ends once the scale is .25 or less.
        for (float before = 1; before > .25f; before = world.World.Time.Scale)
        {
            world.Step();
            Assert.InRange(world.World.Time.Scale, .2f, before);
        }
    }

    /// <summary>
    /// With a smooth time of 0 the first row moves by 2 * .1 = .2. A time step of 0 gives no
    /// movement and no velocity. A maximum speed of 0 means no limit, so the last row reaches its
    /// target at once.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 2, .1, .2, 2)]
    [InlineData(0, 1, 0, 2, 0, 0, 0)]
    [InlineData(0, 1, 0, 0, 0, 1, 0)]
    public void Without_smoothing_a_damper_moves_as_far_as_its_maximum_speed_allows(
        float current, float target, float smoothTime, float maxSpeed, float deltaTime, float expected, float expectedVelocity)
    {
        // No row expects 5, so the test also shows that the old velocity is replaced.
        float velocity = 5;
        Assert.Equal(expected, SpringDamping.SmoothFloat(current, target, ref velocity, smoothTime, maxSpeed, deltaTime), 5);
        Assert.Equal(expectedVelocity, velocity, 5);
    }

    [Fact]
    public void A_smoothed_value_reaches_its_target_without_overshoot_and_within_the_speed_limit()
    {
        var damper = new PositionSpringDamper { Target = new(3, 4, 0), SmoothTime = .3f, MaxSpeed = 5 };
        // A velocity of -200 amounts to 4 units per step of .02, a strong push that still must not
        // carry the number past -10.
        var number = new NumberSpringDamper { Target = -10, SmoothTime = .3f, Velocity = -200 };
        float distance = 5;
        for (int i = 0; i < 200; i++)
        {
            float newDistance = Vector3.Distance(damper.Update(.02f), damper.Target);
            // One step may cover at most 5 * .02 = .1, and the distance may not grow. The .001
            // allows for rounding.
            Assert.InRange(newDistance, distance - 5 * .02f - .001f, distance + .001f);
            distance = newDistance;
            Assert.True(number.Update(.02f) >= -10);
        }
        Assert.Equal(0, distance, 3);
        Assert.Equal(-10, number.Current, 3);

        float velocity = 0;
        // The short way from 350 to 10 leads 20 degrees upwards, and the result is not wrapped to
        // 10.
        Assert.Equal(370, SpringDamping.SmoothAngle(350, 10, ref velocity, 0, 0, .1f));
    }

    [Fact]
    public void A_spring_swings_around_its_target_and_settles()
    {
        float value = 0, velocity = 0, highest = 0;
        for (int i = 0; i < 1000; i++)
        {
            value = SpringDamping.OscSpringDamp(value, 1, ref velocity, 2, .2f, .01f);
            highest = Math.Max(highest, value);
        }
        // Without damping, a spring released at 0 would swing up to 2. A peak between these bounds
        // shows an overshoot that loses energy.
        Assert.InRange(highest, 1.1f, 1.9f);
        Assert.Equal(1, value, 3);
    }

    [Fact]
    public void A_promise_times_out_in_real_time_and_a_coroutine_can_wait_for_it()
    {
        world.World.Time.Scale = 0;
        var owner = world.Add<VantrelBehaviour>();
        var slow = new Deferred();
        var quick = new Deferred();
        bool hasResumed = false;
        owner.StartRoutine(slow.Timeout(2));
        owner.StartRoutine(quick.Timeout(2));
        owner.StartRoutine(Wait());

        world.RunSeconds(1, .1);
        quick.Resolve();
        Assert.True(slow.IsPending());
        // This makes 2.2 seconds in total, past both timeouts, though the time scale is 0. The
        // timeout must not reject quick, which was resolved after 1 second.
        world.RunSeconds(1.2, .1);

        Assert.Equal("timed out", slow.Error!.Message);
        Assert.True(quick.IsResolved());
        Assert.True(hasResumed);

        System.Collections.IEnumerator Wait()
        {
            // A rejection ends the wait too: slow is never resolved here, it only times out.
            yield return slow.ToYieldInstruction();
            hasResumed = true;
        }
    }

    [Fact]
    public void A_tween_changes_nothing_during_its_delay_and_resolves_when_it_is_done()
    {
        var amounts = new List<float>();
        var tween = world.Add<JTween>();
        var value = new TweenableActionValue<float>(0, 0, (t, _, _) => amounts.Add(MathF.Round(t, 4)));
        var replaced = tween.EaseTo(value, 1);
        var promise = tween.EaseTo(value, .5f, EaseType.Linear, .5f);
        Assert.True(replaced.IsResolved());
        amounts.Clear();

        world.Step(3, .2);
        Assert.Empty(amounts);
        // The tween has run for (.8 - .5) / .5 = .6 of its duration after the first of these
        // frames and is complete after the second.
        world.Step(2, .2);

        Assert.Equal([.6f, 1], amounts);
        Assert.True(promise.IsResolved());
        Assert.False(tween.IsAlive());
    }

    [Fact]
    public void A_callback_of_a_replaced_tween_may_start_another_one()
    {
        var tween = world.Add<JTween>();
        var last = new Deferred();
        tween.EaseTo(Value(), 1).Done(() => last.ResolveOrRejectWith(tween.EaseTo(Value(), .1f)));
        Assert.True(tween.EaseTo(Value(), 1).IsResolved());
        world.RunSeconds(.2);
        Assert.True(last.IsResolved());

        static TweenableActionValue<float> Value() => new(0, 1, (_, _, _) => { });
    }

    [Fact]
    public void A_tween_without_duration_ends_even_while_time_is_paused()
    {
        world.World.Time.Scale = 0;
        var target = world.Scene.Create("target").Transform;
        var tween = target.Object.Add<JTween>();
        tween.EaseTo(new TweenableTransformLocalPosition(target, new(1, 2, 3)), 0);

        world.Step();

        Assert.Equal(new(1, 2, 3), target.LocalPosition);
        Assert.False(tween.IsAlive());
    }

    [Fact]
    public void A_tween_with_a_curve_of_one_key_logs_an_error_and_jumps_to_its_end()
    {
        world.ExpectsErrors = true;
        var target = world.Scene.Create("target").Transform;

        target.Object.Add<JTween>().EaseTo(new TweenableTransformScale(target, Vector3.Zero), 5, new Curve(new Curve.Key(0, 0)));
        world.Step();

        Assert.Equal(new Vector3(.00001f), target.LocalScale);
        Assert.Contains("at least 2", world.Entries.Single().Text);
    }
}
