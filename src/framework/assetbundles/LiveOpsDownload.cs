namespace Vell.Framework.AssetBundles;

public readonly record struct PayloadProgress(ulong BytesDownloaded, ulong TotalBytes);

/// <summary>What loading the live content will take.</summary>
public sealed class LiveOpsDownloadInfo
{
    /// <summary>One for each payload, also for those that are here already.</summary>
    public List<LiveOpsDownloadItem> ItemsToDownload { get; } = [];
}

public sealed record LiveOpsDownloadItem(string Name, bool DidFindInCache, long SizeBytes);

/// <summary>The live content, and what else the server said with it.</summary>
/// <param name="GeographicLocation">Null when the server doesn't know the player's country.</param>
public sealed record LiveOpsDownloadResult(
    LiveOpsPayloadCollection PayloadCollection, GeographicLocation? GeographicLocation, LiveOpsMinimumVersionResult MeetsMinimumVersion);

/// <summary>False: this version of the game is too old for any live content.</summary>
public sealed record LiveOpsMinimumVersionResult(bool MeetsMinimumVersion);

/// <summary>A game's own choice among the payloads.</summary>
public interface IAssetBundlePayloadFilter
{
    bool ShouldLoadAssetBundle(LiveOpsManifestItem item);
}
