namespace Vell.Framework.AssetBundles;

/// <summary>Says from where bundles are downloaded, and which variants are chosen.</summary>
public sealed class AppliedAssetBundleSources
{
    /// <summary>Ends with a slash.</summary>
    public string AssetBundleDownloadURL { get; set; } = "";

    /// <summary>Sent with every request to the content host.</summary>
    public Dictionary<string, string> ExtraHeaders { get; set; } = [];

    /// <summary>The preferred variants, best first.</summary>
    public string[] ActiveVariants { get; set; } = [];
}

/// <summary>The folder of the program's own content that holds the bundles shipped with it.</summary>
public sealed record BuiltInContentSubfolder(string Subfolder);

/// <summary>The request header by which the content host recognises the game.</summary>
public static class ContentHostMarker
{
    public const string HeaderName = "X-Vell-Content", HeaderValue = "client";
}
