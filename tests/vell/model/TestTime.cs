/*
 * Serves as the game's time service in tests, with its times all read from the one settable
 * property Now.
 */
using Vell.Framework.Online;

namespace Vell.Tests.Model;

/// <summary>A clock that stands still until the test moves it.</summary>
sealed class TestTime : ITimeService
{
    public DateTime Now { get; set; } = new(2030, 5, 17, 10, 0, 0, DateTimeKind.Utc);

    public event TimeChangedDelegate? TimeChanged;
    public DateTime CurrentGlobalUTCDateTime => Now;
    public DateTime CurrentLocalDateTime => Now;
    public DateTime UnadjustedCurrentGlobalUTCDateTime => Now;
    public bool HasDebugTimeOverride => false;
    public R3.Observable<DateTime> ObservableGlobalUTCDateTime => R3.Observable.Return(Now);
    /// <summary>
    /// Setting Now raises no event, so a test that moves the clock must call this for listeners to
    /// notice.
    /// </summary>
    public void FireTick() => TimeChanged?.Invoke(Now);
}
