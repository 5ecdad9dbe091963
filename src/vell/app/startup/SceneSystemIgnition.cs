/*
 * Runs the online steps of the start in a fixed order within one coroutine, Run: server time,
 * session, update window if needed, live content, and last the bootstrap scene. The session and
 * the live content each come from a helper scene, which is loaded additively, awaited through a
 * Deferred and unloaded again. A failed step ends Run with Fail or a restart request, so the
 * bootstrap scene is requested only once both results exist. They reach it as bindings in its
 * container.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.App;

/// <summary>Gathers what the game needs: the server's time, the player's session and the live content. Then loads the scene with the game's services.</summary>
public sealed class SceneSystemIgnition : StartStage
{
    /// <summary>Downloads up to this size show no progress, as they are over before anybody could read it.</summary>
    const float MaxMegabytesWithoutProgress = 2;

    /// <summary>One sprite of each texture that every battle begins with. The textures are loaded while the game waits for the server.</summary>
    static readonly string[] battleSprites =
        ["kit/frames/panel", "kit/tiles/cell", "kit/icons/currency_basic", "kit/frames/shutter_top", "kit/frames/shutter_bottom"];

    [Inject] readonly Deferred<PlayerSessionInitResult> sessionDeferred = null!;
    [Inject] readonly OnlineAppUpdateModal.Factory factoryAppUpdateModal = null!;
    [Inject] readonly ServerTimeSyncService serverTimeSyncService = null!;
    [Inject] readonly ITimeService timeService = null!;

    protected override void Start()
    {
        // Subscribed before the base class starts its work, so that a scene lost early is reported
        // too. Destroyed removes the handler again.
        sceneLoader.OnSceneLost += FailUnexpectedly;
        // The maximum percentage stays 0 here, so the bar is empty until LoadLiveOps sets its own
        // information.
        loadingPanel.SetLoadingInformation(new LoadingInformation());
        base.Start();
    }

    protected override void Destroyed()
    {
        sceneLoader.OnSceneLost -= FailUnexpectedly;
        base.Destroyed();
    }

    protected override IEnumerator Run()
    {
        Snitch.Log("Retrieving server time...");
        var time = serverTimeSyncService.ForceServerTimeSync();
        foreach (var path in battleSprites) World.Renderers.Prepare(World.Resources.Load<Sprite>(path).Texture);
        yield return time.ToYieldInstruction();
        if (time.IsRejected())
        {
            // After a failed request, the player has been asked to retry and has declined.
            if (time.Error is ServerTimeSyncService.TimeSyncException { Error: ServerTimeSyncService.TimeSyncError.WebRequestFailed })
                signalBus.Fire<RequestRestartGameSignal>();
            else Fail((int)SystemStatusCode.TimeSyncFailure_Unknown);
            yield break;
        }
        // Publishes the server's time at once: services that start from here on would otherwise read the old time until the next second.
        timeService.FireTick();

        Snitch.Log("Commencing user session initialization process...");
        yield return sceneLoader.TryLoadSceneAdditiveAsync(SessionScene.Name);
        yield return sessionDeferred.ToYieldInstruction();
        // Unloaded before the result is checked, so that a failed session doesn't leave the helper
        // scene behind.
        World.Scenes.Unload(World.Scenes.Find(SessionScene.Name)!);
        if (sessionDeferred.IsRejected())
        {
            Snitch.LogError($"Player session initialization process failed! {sessionDeferred.Error?.Message}");
            // A failed request passes on its own status code; any other error is reported as a
            // profile that couldn't be retrieved.
            Fail(sessionDeferred.Error is RequestFailedException { StatusCode: var statusCode } ? statusCode : (int)ProfileStatusCode.StartPlayerSession_FailedRetrieveProfile);
            yield break;
        }
        Snitch.Log("Player session initialization process complete");
        var session = sessionDeferred.Result;
        if (session.UpdateState != AppUpdateState.UpToDate) yield return OfferUpdate(session);

        // The day is fixed before the download and bound below. If the download runs from 23:59 to
        // 00:01 UTC, the game still gets the day on which it began.
        var today = new LiveContentDay(timeService.CurrentGlobalUTCDateTime.Date);
        var liveOps = new Deferred<LiveOpsDownloadResult>();
        yield return LoadLiveOps(liveOps);
        if (liveOps.IsRejected())
        {
            Fail(GetStatusCode(liveOps.Error));
            yield break;
        }
        yield return sceneLoader.TryLoadSceneAdditiveAsync(BootstrapScene.Name, container =>
        {
            Bind(container, session, liveOps.Result);
            container.Bind<LiveContentDay>().ToInstance(today);
        });
    }

    /// <summary>
    /// The caller owns the promise and reads the outcome from it. A failure is only logged here;
    /// calling Fail is left to Run.
    /// </summary>
    IEnumerator LoadLiveOps(Deferred<LiveOpsDownloadResult> result)
    {
        Snitch.Log("Commencing Asset Bundle resolution process...");
        var info = new LiveOpsInfo();
        yield return sceneLoader.TryLoadSceneAdditiveAsync(LiveOpsScene.Name, container =>
        {
            container.Bind<Deferred<LiveOpsDownloadResult>>().ToInstance(result);
            container.Bind<LiveOpsInfo>().ToInstance(info);
        });
        // The helper scene shares the info object and must have filled in liveOpsStartUpInfo by
        // the end of its load, because it is read here without a null check.
        loadingPanel.SetLoadingInformation(info.liveOpsStartUpInfo!);
        while (result.IsPending() && info.liveOpsStartUpInfo!.TotalMB <= MaxMegabytesWithoutProgress) yield return null;
        // The loop ends when the download is settled or its size exceeds the limit. One of 1.5 MB,
        // or of exactly 2, thus finishes without showing progress, while one of 30 MB is still
        // pending here and shows it until the end.
        if (result.IsPending())
        {
            using var informationLens = loadingPanel.ShowLoadingInformation();
            yield return result.ToYieldInstruction();
        }
        // Reached after success and failure alike, so the panel and the helper scene are cleaned
        // up before Run looks at the result.
        loadingPanel.RemoveLoadingInformation();
        World.Scenes.Unload(World.Scenes.Find(LiveOpsScene.Name)!);
        if (result.IsRejected()) Snitch.LogError($"Asset Bundle resolution process failed with exception: {result.Error?.Message}");
        else Snitch.Log("Asset Bundle resolution process complete");
    }

    static void Bind(Container container, PlayerSessionInitResult session, LiveOpsDownloadResult liveOps)
    {
        container.Bind<PlayerSessionInitResult>().ToInstance(session);
        container.Bind<LiveOpsPayloadCollection>().ToInstance(liveOps.PayloadCollection);
        // Left unbound when the location is unknown, so whoever uses it has to cope with its
        // absence.
        if (liveOps.GeographicLocation != null) container.Bind<GeographicLocation>().ToInstance(liveOps.GeographicLocation);
        container.Bind<LiveOpsMinimumVersionResult>().ToInstance(liveOps.MeetsMinimumVersion);
    }

    /// <summary>
    /// An error that is null or of another type makes the switched value null, which ends in the
    /// last arm together with the reasons not listed.
    /// </summary>
    static int GetStatusCode(Exception? error) => (error as AssetBundleManifestRequestException)?.Reason switch
    {
        FailureReason.Network => (int)SystemStatusCode.TransmissionFailure_NoInternet,
        FailureReason.InvalidRequestParameters => (int)ProfileStatusCode.AssetBundleManifestRequest_InvalidParameters,
        FailureReason.FailedToParseResponse => (int)ProfileStatusCode.AssetBundleManifestRequest_FailedToParseResponse,
        _ => (int)ProfileStatusCode.AssetBundleManifestRequest_Unknown,
    };

    /// <summary>Shows the window about an update. A required update can't be declined, so the start doesn't continue.</summary>
    IEnumerator OfferUpdate(PlayerSessionInitResult session)
    {
        bool modalDismissed = false;
        // The callback sets the captured flag, which the loop below checks once a frame.
        factoryAppUpdateModal.Create(session.UpdateState, session.LatestAvailableAppVersion, () => modalDismissed = true);
        while (!modalDismissed) yield return null;
    }

    void FailUnexpectedly() => Fail((int)ProfileStatusCode.Unknown);
}
