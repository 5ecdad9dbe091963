/*
 * Keeps the game's global and local time and announces it about once per second. Refresh computes
 * the time properties from the device's clock plus two offsets, one from the server's time signal
 * and one from an optional launch override. Frame decides when a tick is due, and FireTick
 * refreshes the properties before it calls the listeners. Between ticks the properties stand
 * still.
 */
using R3;
using Vantrel.Online;

namespace Vell.Framework.Online;

public sealed class TimeService : Component, ITimeService
{
    const double tickRateInSeconds = 1;

    [InjectOptional] readonly ITimeServiceOverrideConfig? launchConfig;
    [InjectOptional] readonly SignalBus? _signalBus;

    // In real seconds since the start, so that changes of the device's clock don't affect it.
    double _nextTick;
    TimeSpan _serverTimeOffset;
    TimeSpan _debugTimeOffset;
    Observable<DateTime>? observableGlobalUtcDateTime;

    public event TimeChangedDelegate? TimeChanged;

    public DateTime CurrentGlobalUTCDateTime { get; private set; }
    public DateTime CurrentLocalDateTime { get; private set; }
    public DateTime UnadjustedCurrentGlobalUTCDateTime { get; private set; }
    public bool HasDebugTimeOverride => launchConfig != null && _debugTimeOffset != TimeSpan.Zero;

    /// <summary>
    /// Defer builds the sequence anew for each subscriber, so the first value is the time at
    /// subscription, not at the first access to this property.
    /// </summary>
    public Observable<DateTime> ObservableGlobalUTCDateTime => observableGlobalUtcDateTime ??= Observable.Defer(() =>
        Observable.FromEvent<TimeChangedDelegate, DateTime>(
            handler => new(handler), handler => TimeChanged += handler, handler => TimeChanged -= handler)
        .Prepend(CurrentGlobalUTCDateTime));

    DateTime DeviceNow => World.Time.UtcNow;

    public void FireTick()
    {
        Refresh();
        // Listeners are called one by one so that an exception in one doesn't keep the others from
        // their tick.
        foreach (var listener in Delegate.EnumerateInvocationList(TimeChanged))
        {
            try
            {
                listener(CurrentGlobalUTCDateTime);
            }
            catch (Exception error)
            {
                World.Log.Exception(error, this);
            }
        }
    }

    protected override void Start()
    {
        // Kept as a difference so that time runs on from the override: 12:00 set at 9:00 gives
        // three hours, and ten seconds later it is 12:00:10. A server offset is added on top.
        if (launchConfig?.TimeOverrideUTC is { } time) _debugTimeOffset = time - DeviceNow;
        Refresh();
        if (_signalBus?.IsDeclared<GlobalTimeUpdatedSignal>() == true) _signalBus.Subscribe<GlobalTimeUpdatedSignal>(OnGlobalTimeUpdated);
        _nextTick = World.Time.RealSinceStart + tickRateInSeconds;
    }

    protected override void Frame()
    {
        if (World.Time.RealSinceStart < _nextTick) return;
        // Counts from now rather than from the missed time, so a long pause causes one tick, not a
        // burst: due at 10 but reached at 13.2, the next comes at 14.2.
        _nextTick = World.Time.RealSinceStart + tickRateInSeconds;
        FireTick();
    }

    protected override void Destroyed() => _signalBus?.Unsubscribe<GlobalTimeUpdatedSignal>(OnGlobalTimeUpdated);

    /// <summary>Stores the server's time difference, which takes effect at the next tick.</summary>
    void OnGlobalTimeUpdated(GlobalTimeUpdatedSignal signal) => _serverTimeOffset = signal.DateTime - DeviceNow;

    void Refresh()
    {
        UnadjustedCurrentGlobalUTCDateTime = DeviceNow + _serverTimeOffset;
        CurrentGlobalUTCDateTime = UnadjustedCurrentGlobalUTCDateTime + _debugTimeOffset;
        CurrentLocalDateTime = World.Time.Clock.GetLocalNow().DateTime + _serverTimeOffset + _debugTimeOffset;
    }
}
