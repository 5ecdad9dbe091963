using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>Knows which live content there is now.</summary>
public interface IAssetBundleManifestProvider
{
    IPromise<LiveOpsManifest> RetrieveManifest();
}

/// <summary>Names the folder on the content host that this version of the game reads.</summary>
public interface IAssetBundleVersionContainerProvider
{
    string AssetBundleVersionContainer { get; }
}

/// <summary>Another time than now, for which developers want to see the live content.</summary>
public interface ITimeOverride
{
    DateTime? DateTimeUTCOverride { get; }
}

public enum FailureReason
{
    Unknown,
    Network,
    InvalidRequestParameters,
    FailedToParseResponse,
}

public sealed class AssetBundleManifestRequestException(FailureReason reason) : Exception($"The list of live content didn't come: {reason}")
{
    public FailureReason Reason => reason;
}
