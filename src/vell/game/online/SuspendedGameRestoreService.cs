using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Menu;

namespace Vell.Game.Online;

public sealed class SuspendedGameRestartConfig
{
    public int SuspendedSecondsBeforeRestart = 1800;
}

/// <summary>
/// After a while in the background the game knows neither the time nor its player any more: it asks the server for the time, and starts
/// again when it was away for long.
/// </summary>
public sealed class SuspendedGameRestoreService : Component
{
    [Inject] readonly SignalBus signalBus = null!;
    [InjectOptional] readonly SuspendedGameRestartConfig? config;
    [Inject] readonly ServerTimeSyncService serverTimeSyncService = null!;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly IOnlineUnrecoverableSystemErrorHandler unrecoverableErrorHandler = null!;
    [Inject] readonly LoadingPanel _loadingPanel = null!;

    DateTime? minimizedTime;
    ILens? loadingLens;

    protected override void ApplicationPaused(bool paused)
    {
        Snitch.Log($"Pausing: {paused}");
        if (paused) minimizedTime ??= timeService.CurrentGlobalUTCDateTime;
        else if (minimizedTime is { } since)
        {
            minimizedTime = null;
            ComeBack(since);
        }
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref loadingLens);

    void ComeBack(DateTime since)
    {
        loadingLens ??= _loadingPanel.CreateLens(forceFadeIn: true);
        serverTimeSyncService.ForceServerTimeSync()
            .Always(() => LensUtilities.FlushLens(ref loadingLens))
            .Done(() =>
            {
                var away = timeService.CurrentGlobalUTCDateTime - since;
                if (away.TotalSeconds <= (config ?? new()).SuspendedSecondsBeforeRestart) return;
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
