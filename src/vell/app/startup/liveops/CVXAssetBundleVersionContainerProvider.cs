namespace Vell.App;

/// <summary>The live content that this version of the game understands.</summary>
public sealed class CVXAssetBundleVersionContainerProvider : IAssetBundleVersionContainerProvider
{
    public string AssetBundleVersionContainer => "1.7.0";
}

/// <summary>Another version's, as a developer wants it.</summary>
public sealed class AssetBundleVersionContainerOverrideProvider : IAssetBundleVersionContainerProvider
{
    public string AssetBundleVersionContainer { get; set; } = "";
}
