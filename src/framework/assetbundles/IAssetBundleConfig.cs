namespace Vell.Framework.AssetBundles;

/// <summary>Where a bundle is published.</summary>
public enum AssetBundleIncludeState
{
    Development = 0,
    Live = 1,
    Archived = 2,
    Test = 3,
}

/// <summary>What authors say about a bundle of live content.</summary>
public interface IAssetBundleConfig
{
    AssetBundleIncludeState IncludeState { get; }

    /// <summary>The lowest version of the game that may use it; empty: any.</summary>
    string MinVersion { get; }
    string[] BundleTags { get; }

    /// <summary>What kinds of content it holds.</summary>
    HashSet<string> BundleDescriptors { get; }
    bool HasDescriptor(string descriptor);
    int NumDescriptors { get; }

    /// <summary>How authoring tools show it.</summary>
    string VisualizedNameOverride { get; }
    Color VisualizedBackgroundColor { get; }

    /// <summary>Also comes with the program.</summary>
    bool CacheToBuiltInContent { get; }
    Asset AssetObject { get; }
}
