/*
 * Checks the life of a JTween: delay, replacement, completion and the fallback for an unusable
 * curve. Each test adds the component to a fresh world, starts it with EaseTo and steps frames
 * until the promise, the target or the component shows the outcome. A JTween runs one tween at a
 * time, and its component is gone once that tween has ended.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class TweenTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_tween_changes_nothing_during_its_delay_and_resolves_when_it_is_done()
    {
        var amounts = new List<float>();
        var tween = test.Add<JTween>();
        var value = new TweenableActionValue<float>(0, 0, (amount, _, _) => amounts.Add(MathF.Round(amount, 4)));
        var replacedPromise = tween.EaseTo(value, time: 1);
        var promise = tween.EaseTo(value, time: .5f, EaseType.Linear, delay: .5f);
        // The second EaseTo resolves the promise of the tween it replaces, so code that waits for
        // the first one is not left hanging.
        Assert.True(replacedPromise.IsResolved());
        // Each start sets the amount to 0.
        amounts.Clear();

        // The delay ends during the third frame. The value changes from the next frame on.
        test.Step(3, seconds: .2);
        Assert.Empty(amounts);
        test.Step(2, seconds: .2);

        // After 0.8 seconds, 0.3 of the tween's 0.5 seconds have passed.
        Assert.Equal([.6f, 1], amounts);
        Assert.True(promise.IsResolved());
        Assert.False(tween.IsAlive());
    }

    [Fact]
    public void A_callback_of_a_replaced_tween_may_start_another_one()
    {
        var tween = test.Add<JTween>();
        var lastTween = new Deferred();
        tween.EaseTo(CreateValue(), time: 1).Done(() => lastTween.ResolveOrRejectWith(tween.EaseTo(CreateValue(), time: .1f)));
        // This call resolves the first promise, whose callback starts a third tween before the
        // call returns. The third replaces the second, so the promise returned here is already
        // resolved.
        Assert.True(tween.EaseTo(CreateValue(), time: 1).IsResolved());
        test.RunSeconds(.2);
        Assert.True(lastTween.IsResolved());

        static TweenableActionValue<float> CreateValue() => new(0, 1, (_, _, _) => { });
    }

    [Fact]
    public void A_tween_without_duration_ends_even_while_time_is_paused()
    {
        test.World.Time.Scale = 0;
        var target = test.Scene.Create("target").Transform;
        var tween = target.Object.Add<JTween>();
        tween.EaseTo(new TweenableTransformLocalPosition(target, new(1, 2, 3)), time: 0);

        // A single frame must finish the tween, although no game time passes at a scale of 0.
        test.Step();

        Assert.Equal(new(1, 2, 3), target.LocalPosition);
        Assert.False(tween.IsAlive());
    }

    [Fact]
    public void A_tween_with_a_curve_of_one_key_logs_an_error_and_jumps_to_its_end()
    {
        test.ExpectsErrors = true;
        var target = test.Scene.Create("target").Transform;

        target.Object.Add<JTween>().EaseTo(new TweenableTransformScale(target, Vector3.Zero), time: 5, new Curve(new Curve.Key(0, 0)));
        // The duration is 5 seconds, but one frame is enough because the curve is rejected.
        test.Step();

        // A scale is never set to exactly 0.
        Assert.Equal(new Vector3(.00001f), target.LocalScale);
        Assert.Contains("at least 2", test.Entries.Single().Text);
    }
}
