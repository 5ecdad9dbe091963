using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>Fetches the manifest. Calls during a pending request share its result.</summary>
public abstract class FetchingManifestProvider : VantrelBehaviour, IAssetBundleManifestProvider
{
    IPromise<LiveOpsManifest>? _promiseManifest;

    public IPromise<LiveOpsManifest> RetrieveManifest()
    {
        if (_promiseManifest?.IsPending() != true) _promiseManifest = Fetch().ToPromise();
        return _promiseManifest;
    }

    protected abstract Task<LiveOpsManifest> Fetch();
}
