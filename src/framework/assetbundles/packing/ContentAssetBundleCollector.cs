/*
 * Turns the authored files below the live content root into bundles. The folders are derived from
 * the file paths, and each must have exactly one config. CollectAllAssetBundlesInProject then
 * sorts the files of each folder into the bundle itself or its language variants. The collector
 * keeps no results, so each call goes through the content again.
 */
namespace Vell.Framework.AssetBundles;

/// <summary>
/// Finds the bundles in the authored content. Each folder of the live content is a bundle. Its folder "Localization" becomes a second
/// bundle, with one variant for each language.
/// </summary>
public sealed class ContentAssetBundleCollector(Resources resources) : IProjectAssetBundleCollector
{
    const string Root = LiveBundleUtility.ContentRoot;
    const string GlobalConfig = Root + "/Global";

    /// <summary>
    /// Looks up the config of each folder, so a single folder with a missing or second config makes
    /// the whole call throw.
    /// </summary>
    public IReadOnlyList<AssetBundleLocation> GetAllAssetBundleLocations() =>
        [.. resources.FilesBelow(Root).Select(FolderOf).OfType<string>().Distinct().Select(folder =>
            new AssetBundleLocation(NameOf(folder), folder, ConfigOf(folder).AssetPath))];

    public GlobalAssetBundleConfig GetGlobalAssetBundleConfig() => resources.TryLoad<GlobalAssetBundleConfig>(GlobalConfig) ?? new();

    public ProjectAssetBundleCollection CollectAllAssetBundlesInProject()
    {
        var collection = new ProjectAssetBundleCollection(GetGlobalAssetBundleConfig());
        collection.AssetBundles.AddRange(GetAllAssetBundleLocations().Select(Collect));
        return collection;
    }

    /// <summary>
    /// The added slash makes the whole folder name count: a folder "Frost" doesn't match files in
    /// "FrostCrown".
    /// </summary>
    public AssetBundleLocation? GetContainingAssetBundleLocationForAssetPath(string fullAssetPath) =>
        GetAllAssetBundleLocations().FirstOrDefault(location => fullAssetPath.StartsWith(location.FolderPath + '/', StringComparison.Ordinal));

    AssetBundleInfo Collect(AssetBundleLocation location)
    {
        var bundle = new AssetBundleInfo { AssetBundleName = location.AssetBundleName, Config = resources.Load<AssetBundleConfig>(location.ConfigPath) };
        foreach (string file in resources.FilesBelow(location.FolderPath))
        {
            if (AssetBundlePathHelper.ExtractLanguageCodeFromAssetPath(file)?.ToLowerInvariant() is not { } language)
            {
                bundle.AssetNames.Add(file);
                continue;
            }
            // Language "de" of the bundle "frostcrown" gives "frostcrown_localization.de". The
            // language is in lower case by now, so codes that differ only in case share a variant.
            string name = $"{location.AssetBundleName}_localization.{language}";
            if (bundle.GetVariant(name, language) is not { } variant)
                bundle.Variants.Add(variant = new() { AssetBundleName = name, VariantName = language });
            variant.AssetNames.Add(file);
        }
        return bundle;
    }

    AssetBundleConfig ConfigOf(string folder) => resources.LoadAll<AssetBundleConfig>(folder) is [var config]
        ? config : throw new AuthoringException($"'{folder}' must contain exactly one file like {Root}/FrostCrown/Bundle.json, which defines when it is available");

    static string NameOf(string folder) => folder[(Root.Length + 1)..].ToLowerInvariant();

    /// <summary>Returns the bundle folder that contains the file. Null if the file is in none.</summary>
    static string? FolderOf(string file)
    {
        // The search starts behind the root's own slash and so finds the one that ends the folder
        // name. A file directly in the root has no such slash and belongs to no bundle.
        int end = file.IndexOf('/', Root.Length + 1);
        return end < 0 ? null : file[..end];
    }
}
