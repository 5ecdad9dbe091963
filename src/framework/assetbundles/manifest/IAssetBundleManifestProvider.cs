using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>Provides the list of the current live content.</summary>
public interface IAssetBundleManifestProvider
{
    IPromise<LiveOpsManifest> RetrieveManifest();
}

/// <summary>Names the folder on the content host that this version of the game reads.</summary>
public interface IAssetBundleVersionContainerProvider
{
    string AssetBundleVersionContainer { get; }
}

/// <summary>Overrides the current time, so that developers can preview live content of another date.</summary>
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

public sealed class AssetBundleManifestRequestException(FailureReason reason) : Exception($"Can't load the list of live content: {reason}")
{
    public FailureReason Reason => reason;
}
