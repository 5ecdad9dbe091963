/*
 * Collects the project's bundles once and lets the endpoint filter the full list twice, for the
 * manifest and for the payloads. A bundle can therefore pass one filter without the other.
 */
using Vell.Framework.Online;

namespace Vell.Framework.AssetBundles;

public interface IAssetBundleBuildCollector
{
    AssetBundleBuildIncludes Collect(IOnlineEndpoint endpoint);
}

/// <summary>Selects the bundles that are published in an environment.</summary>
public sealed class StandardAssetBundleBuildCollector(IProjectAssetBundleCollector projectCollector) : IAssetBundleBuildCollector
{
    public AssetBundleBuildIncludes Collect(IOnlineEndpoint endpoint)
    {
        var all = projectCollector.CollectAllAssetBundlesInProject().AssetBundles;
        return new(all.Where(endpoint.IsAssetBundleIncludedInManifest), all.Where(endpoint.IsAssetBundlePayloadIncluded));
    }
}
