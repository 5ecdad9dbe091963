using R3;

namespace Vell.Framework.Online;

public delegate void TimeChangedDelegate(DateTime UTCnow);

/// <summary>
/// The clock that every timer of the game is measured by: the device's, corrected by the server's. It moves once a second.
/// </summary>
public interface ITimeService
{
    DateTime CurrentGlobalUTCDateTime { get; }
    DateTime CurrentLocalDateTime { get; }

    /// <summary>Without the shift that developers may have set.</summary>
    DateTime UnadjustedCurrentGlobalUTCDateTime { get; }
    bool HasDebugTimeOverride { get; }
    event TimeChangedDelegate? TimeChanged;

    /// <summary>Every new time, beginning with the one at the moment of subscription.</summary>
    Observable<DateTime> ObservableGlobalUTCDateTime { get; }

    /// <summary>Moves the clock now instead of at the next second.</summary>
    void FireTick();
}

/// <summary>A time set by a developer, which runs on from there.</summary>
public interface ITimeServiceOverrideConfig
{
    DateTime? TimeOverrideUTC { get; }
}
