namespace Vell.Framework.AssetBundles;

/// <summary>References an asset that is loaded only when it is needed.</summary>
public interface IWeakAssetReference
{
    string AbsoluteAssetPath { get; }

    /// <summary>The asset's GUID in the authoring tool. Not used for loading.</summary>
    string AssetGUI { get; }
    bool HasAssetPath { get; }
}
