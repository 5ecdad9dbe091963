namespace Vell.Framework.AssetBundles;

/// <summary>A bundle of live content, with its localised assets in the player's language, if there are any.</summary>
public sealed record LiveOpsPayload(ILiveOpsAssetBundle MainBundle, ILiveOpsAssetBundle? LocalizationBundle = null);

/// <summary>The live content of this session, in the server's order.</summary>
public sealed class LiveOpsPayloadCollection
{
    readonly Dictionary<string, LiveOpsPayload> payloadDictionary = new(StringComparer.Ordinal);

    public LiveOpsPayloadCollection(IEnumerable<LiveOpsPayload>? orderedAssetBundles = null)
    {
        OrderedPayloads = [.. orderedAssetBundles ?? []];
        foreach (var payload in OrderedPayloads) payloadDictionary[payload.MainBundle.Name] = payload;
    }

    public IReadOnlyList<LiveOpsPayload> OrderedPayloads { get; }

    /// <summary>The payloads by the name of their main bundle.</summary>
    public IReadOnlyDictionary<string, LiveOpsPayload> PayloadDictionary => payloadDictionary;

    public ILiveOpsAssetBundle? GetMainBundleWithName(string name) => payloadDictionary.GetValueOrDefault(name)?.MainBundle;
    public ILiveOpsAssetBundle? GetLocalizedBundleWithName(string name) => payloadDictionary.GetValueOrDefault(name)?.LocalizationBundle;

    /// <summary>
    /// Finds the bundle that contains an asset, and the name to load it by. Returns null if there is none. For a localised path, finds the asset
    /// in the player's language, whichever language the path names.
    /// </summary>
    public ILiveOpsAssetBundle? FindContainingBundleForAsset(string fullAssetPath, out string? bundleFriendlyPath)
    {
        bool isLocalized = AssetBundlePathHelper.TryStripLocaleCodeFromAssetPath(fullAssetPath, out string path);
        foreach (var (main, localization) in OrderedPayloads)
        {
            // Ignores case: bundle names are lower-case, but the folders in authored paths needn't be.
            if (!fullAssetPath.Contains(main.Name, StringComparison.OrdinalIgnoreCase)) continue;
            if (isLocalized && localization != null && FindLocalized(localization, path) is { } localizedPath)
            {
                bundleFriendlyPath = FriendlyPath(localization, localizedPath);
                return localization;
            }
            if (!main.Contains(path.ToLowerInvariant())) continue;
            bundleFriendlyPath = FriendlyPath(main, path);
            return main;
        }
        bundleFriendlyPath = null;
        return null;
    }

    static string? FindLocalized(ILiveOpsAssetBundle bundle, string path) => Array.Find(bundle.GetAllAssetNames(), name =>
        AssetBundlePathHelper.TryStripLocaleCodeFromAssetPath(name, out string nameWithoutLanguage) && IsSameAsset(nameWithoutLanguage, path));

    /// <summary>Ignores case, and the extension if the reference has none.</summary>
    static bool IsSameAsset(string name, string path) => name.Equals(path, StringComparison.OrdinalIgnoreCase)
        || !Path.HasExtension(path) && Path.ChangeExtension(name, null).Equals(path, StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns the file name, or the full path if the bundle contains another file of that name.</summary>
    static string FriendlyPath(ILiveOpsAssetBundle bundle, string path)
    {
        string name = Path.GetFileNameWithoutExtension(path), fullPath = Path.ChangeExtension(path, null);
        bool isAmbiguous = Array.Exists(bundle.GetAllAssetNames(), otherPath =>
            Path.GetFileNameWithoutExtension(otherPath).Equals(name, StringComparison.OrdinalIgnoreCase)
            && !Path.ChangeExtension(otherPath, null).Equals(fullPath, StringComparison.OrdinalIgnoreCase));
        return isAmbiguous ? fullPath : name;
    }
}
