namespace Vell.Framework.AssetBundles;

/// <summary>Settings for all live content.</summary>
public sealed class GlobalAssetBundleConfig : Asset
{
    /// <summary>The lowest game version that may use live content. Empty if there is no limit.</summary>
    public string minVersion = "";
}
