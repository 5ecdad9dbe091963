namespace Vell.Framework.AssetBundles;

/// <summary>Finds all authored bundles.</summary>
public interface IProjectAssetBundleCollector
{
    IReadOnlyList<AssetBundleLocation> GetAllAssetBundleLocations();
    GlobalAssetBundleConfig GetGlobalAssetBundleConfig();
    ProjectAssetBundleCollection CollectAllAssetBundlesInProject();

    /// <summary>Null for an asset that is in no bundle.</summary>
    AssetBundleLocation? GetContainingAssetBundleLocationForAssetPath(string fullAssetPath);
}
