namespace Vell.Framework.AssetBundles;

/// <summary>Paths of assets that exist in several languages: the folder after "/Localization/" names the language.</summary>
public static class AssetBundlePathHelper
{
    /// <summary>Null, and the start -1, for a path without language.</summary>
    public static string? GetLanguageCode(string fullAssetPath, out int startIndexOfLanguageCode)
    {
        const string Folder = "/" + LiveBundleUtility.LocalizationRoot;
        startIndexOfLanguageCode = -1;
        int folder = fullAssetPath.LastIndexOf(Folder, StringComparison.OrdinalIgnoreCase);
        if (folder < 0) return null;
        int start = folder + Folder.Length, end = fullAssetPath.IndexOf('/', start);
        if (end < 0) return null;
        startIndexOfLanguageCode = start;
        return fullAssetPath[start..end];
    }

    public static string? ExtractLanguageCodeFromAssetPath(string fullAssetPath) => GetLanguageCode(fullAssetPath, out _);

    /// <summary>The same path for all languages.</summary>
    public static bool TryStripLocaleCodeFromAssetPath(string fullAssetPath, out string fullAssetPathWithoutLocaleCode)
    {
        fullAssetPathWithoutLocaleCode = fullAssetPath;
        if (GetLanguageCode(fullAssetPath, out int start) is not { } code) return false;
        fullAssetPathWithoutLocaleCode = string.Concat(fullAssetPath.AsSpan(0, start - 1), fullAssetPath.AsSpan(start + code.Length));
        return true;
    }
}

public static class LiveBundleUtility
{
    /// <summary>The folder of the resources that holds a folder for each bundle.</summary>
    public const string ContentRoot = "LiveOps";
    public const string LocalizationRoot = "Localization/";
}
