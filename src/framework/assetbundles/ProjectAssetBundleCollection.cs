namespace Vell.Framework.AssetBundles;

/// <summary>All authored bundles.</summary>
public sealed class ProjectAssetBundleCollection(GlobalAssetBundleConfig globalConfig)
{
    public List<AssetBundleInfo> AssetBundles { get; } = [];
    public GlobalAssetBundleConfig GlobalConfig => globalConfig;
}

/// <summary>The bundles for one environment: those listed in its manifest, and those stored on its content host.</summary>
public sealed class AssetBundleBuildIncludes(IEnumerable<AssetBundleInfo> inManifest, IEnumerable<AssetBundleInfo> payloads)
{
    public AssetBundleInfo[] AssetBundlesInManifest { get; } = [.. inManifest];
    public AssetBundleInfo[] AssetBundlePayloads { get; } = [.. payloads];
}

/// <summary>Which bundles an authoring tool works on. Not used by the game.</summary>
public enum BundleBuiltInMode
{
    AllBundles = 0,
    WebBundlesOnly = 1,
    BuiltInBundlesOnly = 2,
}
