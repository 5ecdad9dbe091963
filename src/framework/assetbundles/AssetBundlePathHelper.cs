namespace Vell.Framework.AssetBundles;

/// <summary>Parses paths of localised assets, in which the folder after "/Localization/" names the language.</summary>
public static class AssetBundlePathHelper
{
    /// <summary>Returns null, and -1 as the index, if the path contains no language.</summary>
    public static string? GetLanguageCode(string fullAssetPath, out int startIndexOfLanguageCode)
    {
        const string Folder = "/" + LiveBundleUtility.LocalizationRoot;
        startIndexOfLanguageCode = -1;
        int folderIndex = fullAssetPath.LastIndexOf(Folder, StringComparison.OrdinalIgnoreCase);
        if (folderIndex < 0) return null;
        int start = folderIndex + Folder.Length, end = fullAssetPath.IndexOf('/', start);
        if (end < 0) return null;
        startIndexOfLanguageCode = start;
        return fullAssetPath[start..end];
    }

    public static string? ExtractLanguageCodeFromAssetPath(string fullAssetPath) => GetLanguageCode(fullAssetPath, out _);

    /// <summary>Removes the language from the path, so that it is the same for all languages. Returns false if the path contains none.</summary>
    public static bool TryStripLocaleCodeFromAssetPath(string fullAssetPath, out string fullAssetPathWithoutLocaleCode)
    {
        fullAssetPathWithoutLocaleCode = fullAssetPath;
        if (GetLanguageCode(fullAssetPath, out int start) is not { } code) return false;
        // Omits the slash before the language as well.
        fullAssetPathWithoutLocaleCode = string.Concat(fullAssetPath.AsSpan(0, start - 1), fullAssetPath.AsSpan(start + code.Length));
        return true;
    }
}

public static class LiveBundleUtility
{
    /// <summary>The resources folder that contains one folder for each bundle.</summary>
    public const string ContentRoot = "LiveOps";
    public const string LocalizationRoot = "Localization/";
}
