using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Menu;

namespace Vell.Game.Online;

public sealed class SuspendedGameRestartConfig
{
    public int SuspendedSecondsBeforeRestart = 1800;
}

/// <summary>The day whose live content the game has. It may be over before the game has started.</summary>
public sealed record LiveContentDay(DateTime Date);

/// <summary>
/// After a while in the background the game knows neither the time nor its player any more: it asks the server for the time, and starts
/// again when it was away for long. Who leaves the menu open overnight has been away, too: the new day's offers come with a start at the
/// first touch. Not before it: a start ends the account's other session, and the player may be in a bout on another device.
/// </summary>
// After the robot's finger, and before text fields and windows, which take their keys away.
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

    /// <summary>Counted by frames: a clock that is set right is no hour.</summary>
    double idleSeconds;
    ILens? loadingLens;

    double MaxSecondsAway => (config ?? new()).SuspendedSecondsBeforeRestart;

    protected override void Frame()
    {
        var input = World.Input;
        // Neither a pointer that moves nor the focus: they happen by accident.
        bool isTouched = input.Touches.Count > 0 || input.KeysPressed.Count > 0 || input.Typed.Count > 0 || input.Scroll != default;
        double away = idleSeconds;
        idleSeconds = isTouched ? 0 : idleSeconds + World.Time.UnscaledDelta;
        if (!isTouched || away <= MaxSecondsAway || timeService.CurrentGlobalUTCDateTime.Date == contentDay.Date || store is { IsPurchasing: true }
            || World.Scenes.Active?.Name != sceneDatabase.Menu?.Scene.RuntimePath) return;
        // The loading screen swallows a finger, but not the keys of this very frame.
        input.KeysPressed.Clear();
        SyncAfterAbsence(timeService.CurrentGlobalUTCDateTime.AddSeconds(-away));
    }

    protected override void ApplicationPaused(bool paused)
    {
        Snitch.Log($"Pausing: {paused}");
        if (paused) minimizedTime ??= timeService.CurrentGlobalUTCDateTime;
        else if (minimizedTime is { } since)
        {
            minimizedTime = null;
            SyncAfterAbsence(since);
        }
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref loadingLens);

    void SyncAfterAbsence(DateTime since)
    {
        // Its last tick was before the computer slept.
        timeService.FireTick();
        loadingLens ??= _loadingPanel.CreateLens(forceFadeIn: true);
        serverTimeSyncService.ForceServerTimeSync()
            .Always(() => LensUtilities.FlushLens(ref loadingLens))
            .Done(() =>
            {
                var away = timeService.CurrentGlobalUTCDateTime - since;
                if (away.TotalSeconds <= MaxSecondsAway) return;
                Snitch.Log($"Game has been idle for {away}. Restarting game...");
                signalBus.Fire<RequestRestartGameSignal>();
            })
            .Fail(error =>
            {
                if (error is ServerTimeSyncService.TimeSyncException { Error: ServerTimeSyncService.TimeSyncError.ParseError })
                    unrecoverableErrorHandler.HandleUnrecoverableError((int)SystemStatusCode.TimeSyncFailure_Unknown);
                else signalBus.Fire<RequestRestartGameSignal>();
            });
    }
}
