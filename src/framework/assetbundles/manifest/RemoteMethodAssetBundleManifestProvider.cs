using System.Collections;
using System.Text.Json;
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.AssetBundles;

/// <summary>Asks the game's server. Who asks while a request is on its way gets its answer.</summary>
public sealed class RemoteMethodAssetBundleManifestProvider : VantrelBehaviour, IAssetBundleManifestProvider
{
    [Inject] readonly IRemoteMethod _remoteMethod = null!;
    [Inject] readonly IRuntimeBuildVersion _runtimeVersion = null!;
    [InjectOptional] readonly ITimeOverride? _timeOverride;
    [InjectOptional] readonly IAssetBundleVersionContainerProvider? _versionContainerProvider;

    Deferred<LiveOpsManifest>? _promiseManifest;

    public IPromise<LiveOpsManifest> RetrieveManifest()
    {
        if (_promiseManifest != null) return _promiseManifest;
        var deferred = _promiseManifest = new();
        deferred.Always(() => _promiseManifest = null);
        StartRoutine(Fetch(deferred));
        return deferred;
    }

    IEnumerator Fetch(Deferred<LiveOpsManifest> deferred)
    {
        var answer = new RemoteMethodInvocationYieldInstruction(_remoteMethod.Invoke(BuildRequest()));
        yield return answer;
        var response = answer.InvocationResponse;
        if (response is not { Error: RemoteMethodError.None })
        {
            deferred.Reject(new AssetBundleManifestRequestException(ReasonOf(response?.Error)));
            yield break;
        }
        LiveOpsManifest manifest;
        try
        {
            manifest = LiveOpsManifest.Parse(response.ResultString ?? "");
        }
        catch (JsonException)
        {
            deferred.Reject(new AssetBundleManifestRequestException(FailureReason.FailedToParseResponse));
            yield break;
        }
        deferred.Resolve(manifest);
    }

    MutableDataContainer BuildRequest()
    {
        var request = new MutableDataContainer();
        if (_versionContainerProvider != null) request.SetValue("versionContainer", _versionContainerProvider.AssetBundleVersionContainer);
        request.SetValue("platform", ApplicationPlatformProvider.GetCurrentPlatformName() ?? "");
        request.SetValue("appVersion", _runtimeVersion.BuildVersionString);
        if (_timeOverride?.DateTimeUTCOverride is { } time)
            request.SetValue("currentTimeOverride", LiveAssetBundleHelper.FormatDateForServerTime(time));
        return request;
    }

    static FailureReason ReasonOf(RemoteMethodError? error) => error switch
    {
        RemoteMethodError.NetworkUnavailable or RemoteMethodError.NetworkSocketError => FailureReason.Network,
        RemoteMethodError.HttpError => FailureReason.InvalidRequestParameters,
        _ => FailureReason.Unknown,
    };
}
