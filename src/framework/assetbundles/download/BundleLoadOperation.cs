namespace Vell.Framework.AssetBundles;

/// <summary>A load beside the frames.</summary>
/// <param name="Task">Gives the bundle and how much of it came from the web.</param>
/// <param name="bytesDownloadedDelegate">How much has come so far, for loads from the web.</param>
readonly record struct BundleLoadOperation(Task<(ulong? BytesFromWeb, ContentSource Bundle)> Task, Func<ulong>? bytesDownloadedDelegate = null)
{
    public ulong BytesDownloadedFromWeb => Task.IsCompletedSuccessfully ? Task.Result.BytesFromWeb ?? 0
        : Task.IsCompleted ? 0 : bytesDownloadedDelegate?.Invoke() ?? 0;
}
