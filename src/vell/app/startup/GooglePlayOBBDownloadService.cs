using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.OBBDownloader;

/// <summary>Makes sure that the content is present which some stores deliver as a separate file. On a desktop it comes with the program.</summary>
public sealed class GooglePlayOBBDownloadService
{
    Deferred? deferred;

    /// <summary>Repeated calls return the same promise.</summary>
    public IPromise EstablishOBB()
    {
        if (deferred != null) return deferred;
        deferred = new();
        var platform = PlatformSettings.Current;
        if (platform.runsInEditor) deferred.Resolve();
        else if (platform.expansionFilePresent)
        {
            Snitch.Log("OBB already fetched!");
            deferred.Resolve();
        }
        else deferred.Reject(new IOException("External storage is not available!"));
        return deferred;
    }
}
