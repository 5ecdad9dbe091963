/*
 * Asks the game's server for the live-ops manifest through a remote method. Fetch sends the data
 * from BuildRequest, awaits the response and parses its text. An error in the response or a
 * JsonException from parsing becomes an AssetBundleManifestRequestException with a FailureReason,
 * while other exceptions pass through unchanged.
 */
using System.Text.Json;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.AssetBundles;

/// <summary>Requests the manifest from the game's server.</summary>
public sealed class RemoteMethodAssetBundleManifestProvider : FetchingManifestProvider
{
    [Inject] readonly IRemoteMethod _remoteMethod = null!;
    [Inject] readonly IRuntimeBuildVersion _runtimeVersion = null!;
    [InjectOptional] readonly ITimeOverride? _timeOverride;
    [InjectOptional] readonly IAssetBundleVersionContainerProvider? _versionContainerProvider;

    protected override async Task<LiveOpsManifest> Fetch()
    {
        var response = await _remoteMethod.Invoke(BuildRequest()).ResponsePromise;
        // Checked before parsing, so that a failed request keeps its own reason and isn't reported
        // as a parsing failure.
        if (response.Error != RemoteMethodError.None) throw new AssetBundleManifestRequestException(ReasonOf(response.Error));
        try
        {
            return LiveOpsManifest.Parse(response.ResultString ?? "");
        }
        catch (JsonException)
        {
            throw new AssetBundleManifestRequestException(FailureReason.FailedToParseResponse);
        }
    }

    MutableDataContainer BuildRequest()
    {
        var request = new MutableDataContainer();
        // The folder on the content host that this version of the game reads.
        if (_versionContainerProvider != null) request.SetValue("versionContainer", _versionContainerProvider.AssetBundleVersionContainer);
        request.SetValue("platform", ApplicationPlatformProvider.GetCurrentPlatformName() ?? "");
        request.SetValue("appVersion", _runtimeVersion.BuildVersionString);
        // Without an override the request has no time entry at all.
        if (_timeOverride?.DateTimeUTCOverride is { } time)
            request.SetValue(CommonSessionRequestHeaderParameters.TimeOverride, LiveAssetBundleHelper.FormatDateForServerTime(time));
        return request;
    }

    /// <summary>
    /// Errors without a case here end up as Unknown, so a new kind of error needs its own case if
    /// callers must tell it apart.
    /// </summary>
    static FailureReason ReasonOf(RemoteMethodError error) => error switch
    {
        RemoteMethodError.NetworkUnavailable or RemoteMethodError.NetworkSocketError => FailureReason.Network,
        // The server rejects invalid requests with an HTTP error.
        RemoteMethodError.HttpError => FailureReason.InvalidRequestParameters,
        _ => FailureReason.Unknown,
    };
}
