using Vell.Framework.Online;

namespace Vell.Framework.AssetBundles;

public interface IAssetBundleBuildCollector
{
    AssetBundleBuildIncludes Collect(IOnlineEndpoint endpoint);
}

/// <summary>Chooses the bundles for one of the environments.</summary>
public sealed class StandardAssetBundleBuildCollector(IProjectAssetBundleCollector projectCollector) : IAssetBundleBuildCollector
{
    public AssetBundleBuildIncludes Collect(IOnlineEndpoint endpoint)
    {
        var all = projectCollector.CollectAllAssetBundlesInProject().AssetBundles;
        return new(all.Where(endpoint.IsAssetBundleIncludedInManifest), all.Where(endpoint.IsAssetBundlePayloadIncluded));
    }
}
