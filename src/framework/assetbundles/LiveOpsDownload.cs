namespace Vell.Framework.AssetBundles;

public readonly record struct PayloadProgress(ulong BytesDownloaded, ulong TotalBytes);

/// <summary>Lists the bundles to load, and says which of them have to be downloaded.</summary>
public sealed class LiveOpsDownloadInfo
{
    /// <summary>One item for each payload, including those that are already cached.</summary>
    public List<LiveOpsDownloadItem> ItemsToDownload { get; } = [];
}

public sealed record LiveOpsDownloadItem(string Name, bool DidFindInCache, long SizeBytes);

/// <summary>The loaded live content, the player's country and the result of the version check.</summary>
/// <param name="GeographicLocation">Null when the server doesn't know the player's country.</param>
public sealed record LiveOpsDownloadResult(
    LiveOpsPayloadCollection PayloadCollection, GeographicLocation? GeographicLocation, LiveOpsMinimumVersionResult MeetsMinimumVersion);

/// <param name="MeetsMinimumVersion">False if this game version is too old for any live content.</param>
public sealed record LiveOpsMinimumVersionResult(bool MeetsMinimumVersion);

/// <summary>Lets a game choose which payloads to load.</summary>
public interface IAssetBundlePayloadFilter
{
    bool ShouldLoadAssetBundle(LiveOpsManifestItem item);
}
