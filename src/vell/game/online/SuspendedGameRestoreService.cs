using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Menu;

namespace Vell.Game.Online;

public sealed class SuspendedGameRestartConfig
{
    /// <summary>The game itself sets an hour.</summary>
    public int SuspendedSecondsBeforeRestart = 1800;
}

/// <summary>The day of the live content that the game has loaded. That day may end while the game is still starting.</summary>
public sealed record LiveContentDay(DateTime Date);

/// <summary>
/// Brings the game up to date after a time in the background: asks the server for the current time, and restarts the game if it was away for long. A
/// game that was left open overnight counts as away, too. It restarts with the new day's offers at the first touch, or later if the menu isn't open
/// then. It doesn't restart earlier, because a restart ends the account's other session, and the player may be in a battle on another device.
/// </summary>
// Runs after the debug robot, which simulates input, but before text fields and windows, because they consume key presses.
[CallbackOrder(Frame = -1001)]
public sealed class SuspendedGameRestoreService : Component
{
    [Inject] readonly SignalBus signalBus = null!;
    [InjectOptional] readonly SuspendedGameRestartConfig? config;
    [Inject] readonly ServerTimeSyncService serverTimeSyncService = null!;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly IOnlineUnrecoverableSystemErrorHandler unrecoverableErrorHandler = null!;
    [Inject] readonly LoadingPanel _loadingPanel = null!;
    [Inject] readonly SceneDatabase sceneDatabase = null!;
    [Inject] readonly LiveContentDay contentDay = null!;
    [InjectOptional] readonly StorePurchaseService? store;

    DateTime? minimizedTime;

    /// <summary>Adds up frame times instead of comparing clock times, so that adjusting the clock doesn't count as an absence.</summary>
    double idleSeconds;

    /// <summary>How long the player was away overnight. 0 if the game doesn't have to restart for that.</summary>
    double overnightSeconds;
    ILens? loadingLens;

    double MaxSecondsAway => (config ?? new()).SuspendedSecondsBeforeRestart;

    protected override void Frame()
    {
        var input = World.Input;
        // Pointer movements and focus changes are ignored, because they happen by accident.
        bool isTouched = input.Touches.Count > 0 || input.KeysPressed.Count > 0 || input.Typed.Count > 0 || input.Scroll != default;
        double secondsAway = idleSeconds;
        idleSeconds = isTouched ? 0 : idleSeconds + World.Time.UnscaledDelta;
        if (isTouched && secondsAway > MaxSecondsAway && timeService.CurrentGlobalUTCDateTime.Date != contentDay.Date && store is not { IsPurchasing: true })
            overnightSeconds = secondsAway;
        // A restart leads to the menu, so players may first finish what they are doing elsewhere.
        if (overnightSeconds == 0 || World.Scenes.Active?.Name != sceneDatabase.Menu?.Scene.RuntimePath) return;
        // The loading screen blocks touches, but not the keys that were pressed in this frame.
        input.KeysPressed.Clear();
        SyncAfterAbsence(timeService.CurrentGlobalUTCDateTime.AddSeconds(-overnightSeconds));
        overnightSeconds = 0;
    }

    protected override void ApplicationPaused(bool paused)
    {
        Snitch.Log($"Pausing: {paused}");
        if (paused) minimizedTime ??= timeService.CurrentGlobalUTCDateTime;
        else if (minimizedTime is { } awaySince)
        {
            minimizedTime = null;
            SyncAfterAbsence(awaySince);
        }
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref loadingLens);

    void SyncAfterAbsence(DateTime awaySince)
    {
        // The time service still has the time of its last tick, which may have been before the computer went to sleep.
        timeService.FireTick();
        loadingLens ??= _loadingPanel.CreateLens(forceFadeIn: true);
        serverTimeSyncService.ForceServerTimeSync()
            .Always(() => LensUtilities.FlushLens(ref loadingLens))
            .Done(() =>
            {
                var timeAway = timeService.CurrentGlobalUTCDateTime - awaySince;
                if (timeAway.TotalSeconds <= MaxSecondsAway) return;
                Snitch.Log($"Game has been idle for {timeAway}. Restarting game...");
                signalBus.Fire<RequestRestartGameSignal>();
            })
            .Fail(error =>
            {
                if (error is ServerTimeSyncService.TimeSyncException { Error: ServerTimeSyncService.TimeSyncError.ParseError })
                    unrecoverableErrorHandler.HandleUnrecoverableError((int)SystemStatusCode.TimeSyncFailure_Unknown);
                // After a failed request, the player has been asked to retry and has declined.
                else signalBus.Fire<RequestRestartGameSignal>();
            });
    }
}
