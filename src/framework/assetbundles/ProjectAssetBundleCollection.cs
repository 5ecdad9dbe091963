namespace Vell.Framework.AssetBundles;

/// <summary>All bundles that are authored.</summary>
public sealed class ProjectAssetBundleCollection(GlobalAssetBundleConfig globalConfig)
{
    public List<AssetBundleInfo> AssetBundles { get; } = [];
    public GlobalAssetBundleConfig GlobalConfig => globalConfig;
}

/// <summary>What of them goes to one environment: the bundles that its content host lists, and those that it stores.</summary>
public sealed class AssetBundleBuildIncludes(IEnumerable<AssetBundleInfo> inManifest, IEnumerable<AssetBundleInfo> payloads)
{
    public AssetBundleInfo[] AssetBundlesInManifest { get; } = [.. inManifest];
    public AssetBundleInfo[] AssetBundlePayloads { get; } = [.. payloads];
}

/// <summary>Which bundles an authoring tool works on.</summary>
public enum BundleBuiltInMode
{
    AllBundles = 0,
    WebBundlesOnly = 1,
    BuiltInBundlesOnly = 2,
}
