namespace Vell.Framework.AssetBundles;

/// <summary>A bundle load that runs in the background.</summary>
/// <param name="Task">Returns the bundle and the number of bytes that were downloaded for it, null if it is built in.</param>
/// <param name="bytesDownloadedDelegate">Returns the number of bytes downloaded so far. Null if the bundle is built in.</param>
readonly record struct BundleLoadOperation(Task<(ulong? BytesFromWeb, ContentSource Bundle)> Task, Func<ulong>? bytesDownloadedDelegate = null)
{
    public ulong BytesDownloadedFromWeb => Task.IsCompletedSuccessfully ? Task.Result.BytesFromWeb ?? 0
        : Task.IsCompleted ? 0 : bytesDownloadedDelegate?.Invoke() ?? 0;
}
