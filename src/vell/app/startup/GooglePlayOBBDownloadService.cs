using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.OBBDownloader;

/// <summary>Makes sure that the content is there which some stores deliver in a file of its own. On a desktop it comes with the program.</summary>
public sealed class GooglePlayOBBDownloadService
{
    Deferred? deferred;

    /// <summary>Who asks again gets the same answer.</summary>
    public IPromise EstablishOBB()
    {
        if (deferred != null) return deferred;
        deferred = new();
        var platform = PlatformSettings.Current;
        if (platform.runsInEditor || platform.expansionFilePresent) deferred.Resolve();
        else deferred.Reject(new IOException("External storage is not available!"));
        return deferred;
    }
}
