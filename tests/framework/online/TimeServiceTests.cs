/*
 * Checks TimeService through a container that binds it as the single ITimeService. The tests step
 * the world to make the service tick, and correct its time with a signal fired in the same
 * container. Whatever the service depends on, such as the override, is bound before the test first
 * resolves it.
 */
using R3;
using Vantrel.Online;
using Vell.Engine.Testing;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public sealed class TimeServiceTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Container container;

    public TimeServiceTests()
    {
        container = new(test.Scene.Container, "Time");
        container.Signals.Declare<GlobalTimeUpdatedSignal>();
        container.Bind<ITimeService>().To<TimeService>().Single();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_new_server_time_takes_effect_with_the_next_tick()
    {
        var service = container.Resolve<ITimeService>();
        test.Step();
        var start = service.CurrentGlobalUTCDateTime;
        var elapsedSeconds = new List<double>();
        using var subscription = service.ObservableGlobalUTCDateTime.Subscribe(time => elapsedSeconds.Add(Math.Round((time - start).TotalSeconds)));

        // The server reports a time half a minute earlier. The service ticks about once a second.
        test.Step(seconds: .5);
        container.Signals.Fire(new GlobalTimeUpdatedSignal(start.AddSeconds(-29.5)));
        // Half a second is too short for a tick, and the signal alone doesn't change the time.
        Assert.Equal(start, service.CurrentGlobalUTCDateTime);
        test.Step(seconds: .5);
        test.Step(seconds: 3);

        // The 0 is the value at the subscription. The next tick comes half a second after the
        // signal: -29.5 + .5 = -29. The step of 3 seconds gives a single tick, at -26.
        Assert.Equal([0, -29, -26], elapsedSeconds);
    }

    [Fact]
    public void A_failing_time_listener_does_not_stop_the_other_listeners()
    {
        test.ExpectsErrors = true;
        var service = container.Resolve<ITimeService>();
        int tickCount = 0;
        // The failing listener is added first, so the second one is reached only if the exception
        // is caught for each listener.
        service.TimeChanged += _ => throw new InvalidOperationException();
        service.TimeChanged += _ => tickCount++;
        test.Step(seconds: 0);
        test.Step(seconds: 1);

        Assert.Equal(1, tickCount);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(7, true)]
    public void A_developers_time_override_shifts_the_global_time_but_not_the_unadjusted_one(int days, bool isOverride)
    {
        container.Bind<ITimeServiceOverrideConfig>().ToInstance(new Override(test.World.Time.UtcNow.AddDays(days)));
        var service = container.Resolve<ITimeService>();
        test.Step(seconds: 0);

        // An override equal to the current time doesn't count as one, so 0 days give false and no
        // difference.
        Assert.Equal(isOverride, service.HasDebugTimeOverride);
        Assert.Equal(TimeSpan.FromDays(days), service.CurrentGlobalUTCDateTime - service.UnadjustedCurrentGlobalUTCDateTime);
    }

    sealed record Override(DateTime? TimeOverrideUTC) : ITimeServiceOverrideConfig;
}
