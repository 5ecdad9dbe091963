namespace Vell.Framework.AssetBundles;

/// <summary>The authored content of a bundle, before it is packed.</summary>
public sealed class AssetBundleInfo
{
    public string AssetBundleName = "";
    public AssetBundleConfig Config = null!;
    public List<AssetBundleVariantInfo> Variants = [];

    /// <summary>The files that go into the bundle itself, not into a variant.</summary>
    public List<string> AssetNames = [];

    public AssetBundleVariantInfo? GetVariant(string variantBundleName, string variantName) =>
        Variants.Find(variant => variant.AssetBundleName == variantBundleName && variant.VariantName == variantName);
}

/// <summary>A language variant of a bundle. Only the variant for the player's language is loaded.</summary>
public sealed class AssetBundleVariantInfo
{
    public string AssetBundleName = "";
    public string VariantName = "";
    public List<string> AssetNames = [];
}

/// <summary>Where a bundle is authored.</summary>
public sealed record AssetBundleLocation(string AssetBundleName, string FolderPath, string ConfigPath);
