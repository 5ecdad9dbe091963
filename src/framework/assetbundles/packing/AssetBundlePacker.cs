using System.IO.Compression;
using System.Text;
using System.Text.RegularExpressions;
using Vantrel.Online.Availability;

namespace Vell.Framework.AssetBundles;

/// <summary>
/// Writes bundles and their manifest into a folder. The same content always results in the same files, so that players download only what
/// has changed.
/// </summary>
public sealed partial class AssetBundlePacker(Resources resources)
{
    const string Root = LiveBundleUtility.ContentRoot + "/";

    /// <summary>The file types that bundles may contain, and whether compressing them is worthwhile.</summary>
    static readonly Dictionary<string, bool> shouldCompressByExtension = new() { [".json"] = true, [".xml"] = true, [".txt"] = true, [".png"] = false, [".ogg"] = false };

    // The earliest date that the ZIP format supports. A fixed date keeps the files identical.
    static readonly DateTimeOffset fixedTimestamp = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <param name="manifestName">The name of the bundle that contains the manifest.</param>
    public AssetBundleManifest Pack(IEnumerable<AssetBundleInfo> bundles, string folder, string manifestName)
    {
        Directory.CreateDirectory(folder);
        var files = new List<BundleFile>();
        foreach (var bundle in bundles)
        {
            if (bundle.AssetBundleName == manifestName)
                throw new AuthoringException($"The bundle '{manifestName}' must have another name: the list of all bundles has this one");
            // The part after the dot is a language, and players get only one of these variants.
            if (files.Find(file => file.Name.Split('.')[0] == bundle.AssetBundleName.Split('.')[0]) is { } conflictingFile)
                throw new AuthoringException($"The bundles '{conflictingFile.Name}' and '{bundle.AssetBundleName}' must have different names. "
                    + "Upper and lower case don't count, nor does what follows a dot");
            if (bundle.Config.HasScheduleRecipes && new AvailabilitySchedule(bundle.Config).IsCutOff)
                throw new AuthoringException($"The schedule of the bundle '{bundle.AssetBundleName}' goes on beyond the year 9999");
            files.Add(Pack(bundle.AssetBundleName, bundle.AssetNames, folder));
            files.AddRange(bundle.Variants.Select(variant => Pack(variant.AssetBundleName, variant.AssetNames, folder)));
        }
        var manifest = new AssetBundleManifest(files);
        // Written last, so that the manifest never lists files that don't exist yet.
        Write(folder, manifestName, Archive([manifest.Write()]));
        return manifest;
    }

    BundleFile Pack(string name, List<string> assets, string folder)
    {
        if (!AssetBundleManifest.IsValidName(name)) throw new AuthoringException($"Invalid bundle name '{name}': use only letters from A to Z, digits, - and _");
        foreach (string asset in assets) ValidateAsset(asset);
        byte[] archive = Archive(assets.Select(asset => (asset[Root.Length..], resources.TryRead(asset)!)));
        Write(folder, name, archive);
        return new(name, BundleHash.Of(archive).ToString(), archive.Length, DependenciesOf(assets));
    }

    void ValidateAsset(string file)
    {
        if (!shouldCompressByExtension.ContainsKey(Path.GetExtension(file)))
            throw new AuthoringException($"'{file}' can't be part of a bundle, only these types can: {string.Join(", ", shouldCompressByExtension.Keys)}");
        if (Path.GetExtension(file) == ".json" && resources.Load<object>(Path.ChangeExtension(file, null)) is var asset
            && !asset.GetType().IsDefined(typeof(LiveContentAttribute), inherit: true))
            throw new AuthoringException($"'{file}' can't be part of a bundle: files of the type {asset.GetType().Name} must be outside of {Root}");
    }

    /// <summary>Returns the other bundles to which these assets refer.</summary>
    string[] DependenciesOf(List<string> assets)
    {
        // Asset paths have the form "LiveOps/<folder>/...", and each folder is a bundle.
        string ownFolder = assets[0].Split('/')[1];
        var references = assets.Where(asset => asset.EndsWith(".json", StringComparison.Ordinal))
            .SelectMany(asset => ReferenceToBundle().Matches(Encoding.UTF8.GetString(resources.TryRead(asset)!))
                .Select(match => (Asset: asset, Folder: match.Groups[1].Value, Path: match.Groups[2].Value)))
            .Where(reference => reference.Folder != ownFolder).ToList();
        foreach (var (asset, folder, path) in references)
            if (assets.Contains($"{Root}{ownFolder}/{path}.json"))
                Log.Current.Warning($"{asset} uses '{Root}{folder}/{path}', not the file of the same name in its own folder. Was it copied from there?");
        return [.. references.Select(reference => reference.Folder.ToLowerInvariant()).Distinct().Order(StringComparer.Ordinal)];
    }

    static byte[] Archive(IEnumerable<(string Name, byte[] Content)> files)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in files)
            {
                var entry = archive.CreateEntry(name, shouldCompressByExtension[Path.GetExtension(name)] ? CompressionLevel.SmallestSize : CompressionLevel.NoCompression);
                entry.LastWriteTime = fixedTimestamp;
                using var file = entry.Open();
                file.Write(content);
            }
        }
        return stream.ToArray();
    }

    /// <summary>Replaces the file atomically, because the host may be reading it.</summary>
    static void Write(string folder, string name, byte[] content)
    {
        string file = Path.Combine(folder, name);
        File.WriteAllBytes(file + ".new", content);
        File.Move(file + ".new", file, overwrite: true);
    }

    [GeneratedRegex("\"" + Root + "([^/\"]+)/([^\"]*)")]
    private static partial Regex ReferenceToBundle();
}
