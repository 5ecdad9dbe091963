namespace Vell.Framework.AssetBundles;

/// <summary>A piece of live content: its bundle and, if there is one, what that has in the player's language.</summary>
public sealed record LiveOpsPayload(ILiveOpsAssetBundle MainBundle, ILiveOpsAssetBundle? LocalizationBundle = null);

/// <summary>The live content of this run, in the server's order.</summary>
public sealed class LiveOpsPayloadCollection
{
    readonly Dictionary<string, LiveOpsPayload> payloadDictionary = new(StringComparer.Ordinal);

    public LiveOpsPayloadCollection(IEnumerable<LiveOpsPayload>? orderedAssetBundles = null)
    {
        OrderedPayloads = [.. orderedAssetBundles ?? []];
        foreach (var payload in OrderedPayloads) payloadDictionary[payload.MainBundle.Name] = payload;
    }

    public IReadOnlyList<LiveOpsPayload> OrderedPayloads { get; }

    /// <summary>By the name of the main bundle.</summary>
    public IReadOnlyDictionary<string, LiveOpsPayload> PayloadDictionary => payloadDictionary;

    public ILiveOpsAssetBundle? GetMainBundleWithName(string name) => payloadDictionary.GetValueOrDefault(name)?.MainBundle;
    public ILiveOpsAssetBundle? GetLocalizedBundleWithName(string name) => payloadDictionary.GetValueOrDefault(name)?.LocalizationBundle;

    /// <summary>
    /// The bundle that holds an asset and the name to load it by; null when none does. A path into the folder of any language leads to
    /// the asset in the player's language.
    /// </summary>
    public ILiveOpsAssetBundle? FindContainingBundleForAsset(string fullAssetPath, out string? bundleFriendlyPath)
    {
        bool isLocalized = AssetBundlePathHelper.TryStripLocaleCodeFromAssetPath(fullAssetPath, out string path);
        foreach (var (main, localization) in OrderedPayloads)
        {
            // Folders are written as authors like, bundles in lower case.
            if (!fullAssetPath.Contains(main.Name, StringComparison.OrdinalIgnoreCase)) continue;
            if (isLocalized && localization != null && FindLocalized(localization, path) is { } localized)
            {
                bundleFriendlyPath = FriendlyPath(localization, localized);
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
        AssetBundlePathHelper.TryStripLocaleCodeFromAssetPath(name, out string stripped) && IsSameAsset(stripped, path));

    /// <summary>References may leave the extension out.</summary>
    static bool IsSameAsset(string name, string path) => name.Equals(path, StringComparison.OrdinalIgnoreCase)
        || !Path.HasExtension(path) && Path.ChangeExtension(name, null).Equals(path, StringComparison.OrdinalIgnoreCase);

    /// <summary>The file's name; its whole path where the bundle has another of that name.</summary>
    static string FriendlyPath(ILiveOpsAssetBundle bundle, string path)
    {
        string name = Path.GetFileNameWithoutExtension(path), full = Path.ChangeExtension(path, null);
        bool isAmbiguous = Array.Exists(bundle.GetAllAssetNames(), other =>
            Path.GetFileNameWithoutExtension(other).Equals(name, StringComparison.OrdinalIgnoreCase)
            && !Path.ChangeExtension(other, null).Equals(full, StringComparison.OrdinalIgnoreCase));
        return isAmbiguous ? full : name;
    }
}
