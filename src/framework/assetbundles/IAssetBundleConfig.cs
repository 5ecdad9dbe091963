namespace Vell.Framework.AssetBundles;

/// <summary>The publishing state of a bundle, which decides in which environments it is available.</summary>
public enum AssetBundleIncludeState
{
    /// <summary>Available in the development environment only.</summary>
    Development = 0,
    Live = 1,

    /// <summary>Available nowhere.</summary>
    Archived = 2,

    /// <summary>Stored on the development server, but not listed in its manifest.</summary>
    Test = 3,
}

/// <summary>The authored settings of a live-content bundle.</summary>
public interface IAssetBundleConfig
{
    AssetBundleIncludeState IncludeState { get; }

    /// <summary>The lowest game version that may use the bundle. Empty if there is no limit.</summary>
    string MinVersion { get; }

    /// <summary>Listed in the manifest, so that a client can choose bundles by them.</summary>
    string[] BundleTags { get; }

    /// <summary>The kinds of content in the bundle, for authoring tools.</summary>
    HashSet<string> BundleDescriptors { get; }
    bool HasDescriptor(string descriptor);
    int NumDescriptors { get; }

    /// <summary>The bundle's name in authoring tools.</summary>
    string VisualizedNameOverride { get; }
    Color VisualizedBackgroundColor { get; }

    /// <summary>Whether the bundle also ships with the game.</summary>
    bool CacheToBuiltInContent { get; }

    /// <summary>This configuration as an asset.</summary>
    Asset AssetObject { get; }
}
