namespace Vell.Framework.AssetBundles;

/// <summary>Names an asset that is loaded only when it is needed.</summary>
public interface IWeakAssetReference
{
    string AbsoluteAssetPath { get; }

    /// <summary>The authoring tool's identifier; nothing is loaded by it.</summary>
    string AssetGUI { get; }
    bool HasAssetPath { get; }
}
