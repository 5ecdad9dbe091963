namespace Vell.App;

/// <summary>Names the version of live content that this version of the game understands.</summary>
public sealed class CVXAssetBundleVersionContainerProvider : IAssetBundleVersionContainerProvider
{
    public string AssetBundleVersionContainer => "1.7.0";
}

/// <summary>Names the version of live content that a developer has chosen.</summary>
public sealed class AssetBundleVersionContainerOverrideProvider : IAssetBundleVersionContainerProvider
{
    public string AssetBundleVersionContainer { get; set; } = "";
}
