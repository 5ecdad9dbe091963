using R3;

namespace Vell.Framework.Online;

public delegate void TimeChangedDelegate(DateTime UTCnow);

/// <summary>The clock for all timers of the game: the device's time, corrected by the server's. It is updated once a second.</summary>
public interface ITimeService
{
    DateTime CurrentGlobalUTCDateTime { get; }
    DateTime CurrentLocalDateTime { get; }

    /// <summary>The current time without the offset that a developer may have set.</summary>
    DateTime UnadjustedCurrentGlobalUTCDateTime { get; }
    bool HasDebugTimeOverride { get; }
    event TimeChangedDelegate? TimeChanged;

    /// <summary>Emits the current time on subscription, then every update.</summary>
    Observable<DateTime> ObservableGlobalUTCDateTime { get; }

    /// <summary>Updates the clock now instead of at the next second.</summary>
    void FireTick();
}

/// <summary>A start time set by a developer. The clock runs on from there.</summary>
public interface ITimeServiceOverrideConfig
{
    DateTime? TimeOverrideUTC { get; }
}
