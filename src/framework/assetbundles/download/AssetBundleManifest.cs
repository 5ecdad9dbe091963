using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vell.Framework.AssetBundles;

/// <summary>A bundle file on the content host. The names in <see cref="Dependencies"/> have no variant.</summary>
public sealed record BundleFile(string Name, string Hash, long Size, string[] Dependencies);

/// <summary>Lists all bundles of a content host or of the built-in content. The manifest is itself stored in a bundle.</summary>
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
            else Log.Current.Error($"The bundle '{file.Name}' is ignored: its name, or that of a bundle that it needs, is invalid");
        }
    }

    public IReadOnlyCollection<string> AllAssetBundles => bundles.Keys;

    /// <summary>"strings.en" is the variant "en" of "strings".</summary>
    public IEnumerable<string> AllAssetBundlesWithVariant => bundles.Keys.Where(name => name.Contains('.'));

    /// <summary>Whether a name is safe in paths and URLs: up to 100 letters, digits and "_-./". No part may start with a dot or contain "..".</summary>
    public static bool IsValidName(string? name) => name is { Length: > 0 and <= 100 } && NameForm().IsMatch(name) && !name.Contains("..");

    /// <summary>Returns null if the archive contains no valid manifest.</summary>
    public static AssetBundleManifest? Read(ContentSource archive)
    {
        if (!archive.Files.Contains(FileName)) return null;
        try
        {
            var files = JsonSerializer.Deserialize<BundleFile[]>(archive.Read(FileName), JsonSerializerOptions.Web);
            return files == null || files.Contains(null!) ? null : new(files);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            return null;
        }
    }

    public (string File, byte[] Content) Write() =>
        (FileName, JsonSerializer.SerializeToUtf8Bytes(bundles.Values.OrderBy(file => file.Name, StringComparer.Ordinal), JsonSerializerOptions.Web));

    /// <summary>Returns an invalid hash for a bundle that isn't listed.</summary>
    public BundleHash GetAssetBundleHash(string name) => BundleHash.Parse(bundles.GetValueOrDefault(name)?.Hash);

    /// <summary>In bytes; 0 for a bundle that isn't listed.</summary>
    public long GetSize(string name) => bundles.GetValueOrDefault(name)?.Size ?? 0;

    /// <summary>Returns all direct and indirect dependencies, without the bundle itself.</summary>
    public string[] GetAllDependencies(string name)
    {
        var names = new List<string> { name };
        for (int i = 0; i < names.Count; i++)
            foreach (string dependency in bundles.GetValueOrDefault(names[i])?.Dependencies ?? [])
                if (!names.Contains(dependency)) names.Add(dependency);
        return [.. names.Skip(1)];
    }

    [GeneratedRegex(@"^[A-Za-z0-9_-][A-Za-z0-9_.-]*(/[A-Za-z0-9_-][A-Za-z0-9_.-]*)*\z")]
    private static partial Regex NameForm();
}
