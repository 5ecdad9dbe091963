using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vell.Framework.AssetBundles;

/// <summary>A file of the content host. It may need others, by their names without variant.</summary>
public sealed record BundleFile(string Name, string Hash, long Size, string[] Dependencies);

/// <summary>The list of all bundles that a place offers. It lies there in a bundle of its own.</summary>
public sealed partial class AssetBundleManifest
{
    public const string AssetName = "AssetBundleManifest";
    const string FileName = AssetName + ".json";

    readonly Dictionary<string, BundleFile> bundles = new(StringComparer.Ordinal);

    public AssetBundleManifest(IEnumerable<BundleFile> files)
    {
        foreach (var file in files)
        {
            if ((file.Dependencies ?? []).Prepend(file.Name).All(IsValidName)) bundles[file.Name] = file;
            else Log.Current.Error($"The bundle manifest lists '{file.Name}', which has, or needs, what is no name for a bundle");
        }
    }

    public IReadOnlyCollection<string> AllAssetBundles => bundles.Keys;

    /// <summary>"strings.en" is the variant "en" of "strings".</summary>
    public IEnumerable<string> AllAssetBundlesWithVariant => bundles.Keys.Where(name => name.Contains('.'));

    /// <summary>Names become parts of paths and addresses: letters, digits and "_-." in parts between "/", none of them hidden or "..".</summary>
    public static bool IsValidName(string? name) => name is { Length: > 0 and <= 100 } && NameForm().IsMatch(name) && !name.Contains("..");

    /// <summary>Null when the archive holds none that can be read.</summary>
    public static AssetBundleManifest? Read(ContentSource archive)
    {
        if (!archive.Files.Contains(FileName)) return null;
        try
        {
            var files = JsonSerializer.Deserialize<BundleFile[]>(archive.Read(FileName), JsonSerializerOptions.Web);
            return files == null || files.Contains(null!) ? null : new(files);
        }
        catch (Exception e) when (e is JsonException or InvalidDataException)
        {
            return null;
        }
    }

    public (string File, byte[] Content) Write() =>
        (FileName, JsonSerializer.SerializeToUtf8Bytes(bundles.Values.OrderBy(file => file.Name, StringComparer.Ordinal), JsonSerializerOptions.Web));

    /// <summary>Not valid for a bundle that isn't listed.</summary>
    public BundleHash GetAssetBundleHash(string name) => BundleHash.Parse(bundles.GetValueOrDefault(name)?.Hash);

    /// <summary>In bytes; 0 for a bundle that isn't listed.</summary>
    public long GetSize(string name) => bundles.GetValueOrDefault(name)?.Size ?? 0;

    /// <summary>Also what its dependencies need, but not itself.</summary>
    public string[] GetAllDependencies(string name)
    {
        var all = new List<string> { name };
        for (int i = 0; i < all.Count; i++)
            foreach (string needed in bundles.GetValueOrDefault(all[i])?.Dependencies ?? [])
                if (!all.Contains(needed)) all.Add(needed);
        return [.. all.Skip(1)];
    }

    [GeneratedRegex(@"^[A-Za-z0-9_-][A-Za-z0-9_.-]*(/[A-Za-z0-9_-][A-Za-z0-9_.-]*)*\z")]
    private static partial Regex NameForm();
}
