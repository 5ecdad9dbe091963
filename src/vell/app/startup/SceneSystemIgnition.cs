using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.App;

/// <summary>Gathers what the game is made of: the server's time, the player's session, and then the scene with the game's services.</summary>
public sealed class SceneSystemIgnition : Component
{
    [Inject] readonly Deferred<PlayerSessionInitResult> sessionDeferred = null!;
    [Inject] readonly AsyncLoadManager sceneLoader = null!;
    [Inject] readonly LoadingPanel loadingPanel = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly OnlineAppUpdateModal.Factory factoryAppUpdateModal = null!;
    [Inject] readonly ServerTimeSyncService serverTimeSyncService = null!;
    [Inject] readonly IUnrecoverableErrorHandler unrecoverableErrorHandler = null!;

    protected override void Start()
    {
        sceneLoader.OnSceneLost += FailUnexpectedly;
        StartRoutine(Run());
    }

    protected override void Destroyed() => sceneLoader.OnSceneLost -= FailUnexpectedly;

    IEnumerator Run()
    {
        using var covered = loadingPanel.CreateLens(forceFadeIn: true);
        loadingPanel.SetLoadingInformation(new LoadingInformation());
        var start = StartRoutine(StartGame());
        while (start.IsRunning) yield return null;
        if (!start.IsDone) FailUnexpectedly();
    }

    IEnumerator StartGame()
    {
        Snitch.Log("Retrieving server time...");
        var time = serverTimeSyncService.ForceServerTimeSync();
        yield return time.ToYieldInstruction();
        if (time.IsRejected())
        {
            if (time.Error is ServerTimeSyncService.TimeSyncException { Error: ServerTimeSyncService.TimeSyncError.WebRequestFailed })
                signalBus.Fire<RequestRestartGameSignal>();
            else unrecoverableErrorHandler.HandleUnrecoverableError((int)SystemStatusCode.TimeSyncFailure_Unknown);
            yield break;
        }

        Snitch.Log("Commencing user session initialization process...");
        yield return sceneLoader.TryLoadSceneAdditiveAsync(SessionScene.Name);
        yield return sessionDeferred.ToYieldInstruction();
        World.Scenes.Unload(World.Scenes.Find(SessionScene.Name)!);
        if (sessionDeferred.IsRejected())
        {
            Snitch.LogError($"Player session initialization process failed! {sessionDeferred.Error?.Message}");
            unrecoverableErrorHandler.HandleUnrecoverableError((int)ProfileStatusCode.StartPlayerSession_FailedRetrieveProfile);
            yield break;
        }
        Snitch.Log("Player session initialization process complete");
        var session = sessionDeferred.Result;
        if (session.UpdateState != AppUpdateState.UpToDate) yield return OfferUpdate(session);
        yield return sceneLoader.TryLoadSceneAdditiveAsync(BootstrapScene.Name, container => container.Bind<PlayerSessionInitResult>().ToInstance(session));
    }

    /// <summary>One that is required leaves no way on.</summary>
    IEnumerator OfferUpdate(PlayerSessionInitResult session)
    {
        bool modalDismissed = false;
        factoryAppUpdateModal.Create(session.UpdateState, session.LatestAvailableAppVersion, () => modalDismissed = true);
        while (!modalDismissed) yield return null;
    }

    void FailUnexpectedly() => unrecoverableErrorHandler.HandleUnrecoverableError((int)ProfileStatusCode.Unknown);
}
