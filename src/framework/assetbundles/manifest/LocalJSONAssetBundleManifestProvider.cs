using System.Globalization;
using System.Text;

namespace Vell.Framework.AssetBundles;

/// <summary>Reads the manifest from a file or a web address, for runs without the game's server.</summary>
public sealed class LocalJSONAssetBundleManifestProvider : FetchingManifestProvider
{
    const int MaxManifestBytes = 1 << 20;

    /// <summary>The path of a file or a web address. The error messages always name the same file in the built-in content folder.</summary>
    [Authored] public string _jsonPath = "";

    protected override async Task<LiveOpsManifest> Fetch()
    {
        var manifest = LiveOpsManifest.Parse(_jsonPath.Contains("://") ? await Download() : await ReadFile());
        if (string.IsNullOrEmpty(manifest.CurrentTime)) manifest.CurrentTime = World.Time.UtcNow.ToString("o", CultureInfo.InvariantCulture);
        return manifest;
    }

    async Task<string> Download()
    {
        try
        {
            return Encoding.UTF8.GetString(await ContentHttp.Get(_jsonPath, new Dictionary<string, string>(), MaxManifestBytes));
        }
        catch (Exception error)
        {
            throw new IOException($"JSON manifest download from the built-in content folder failed: {error.Message}", error);
        }
    }

    Task<string> ReadFile() => File.Exists(_jsonPath) ? File.ReadAllTextAsync(_jsonPath) : throw new FileNotFoundException(
        "JSON manifest read from the built-in content folder failed because \"liveops.json\" does not exist");
}
