namespace Vell.Framework.AssetBundles;

/// <summary>What holds for all live content.</summary>
public sealed class GlobalAssetBundleConfig : Asset
{
    /// <summary>The lowest version of the game that may use any of it; empty: any.</summary>
    public string minVersion = "";
}
