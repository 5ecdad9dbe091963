using System.Collections;
using System.Globalization;
using System.Text;
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>Reads the manifest from a file or a web address, for runs without the game's server.</summary>
public sealed class LocalJSONAssetBundleManifestProvider : VantrelBehaviour, IAssetBundleManifestProvider
{
    const int LargestManifest = 1 << 20;

    [Authored] public string _jsonPath = "";

    Deferred<LiveOpsManifest>? _promiseManifest;

    public IPromise<LiveOpsManifest> RetrieveManifest()
    {
        if (_promiseManifest != null) return _promiseManifest;
        var deferred = _promiseManifest = new();
        deferred.Always(() => _promiseManifest = null);
        StartRoutine(Fetch(deferred));
        return deferred;
    }

    IEnumerator Fetch(Deferred<LiveOpsManifest> deferred)
    {
        var read = Read().ToPromise();
        yield return read.ToYieldInstruction();
        deferred.ResolveOrRejectWith(read);
    }

    async Task<LiveOpsManifest> Read()
    {
        var manifest = LiveOpsManifest.Parse(_jsonPath.Contains("://") ? await Download() : await ReadFile());
        if (string.IsNullOrEmpty(manifest.CurrentTime)) manifest.CurrentTime = World.Time.UtcNow.ToString("o", CultureInfo.InvariantCulture);
        return manifest;
    }

    async Task<string> Download()
    {
        try
        {
            return Encoding.UTF8.GetString(await ContentHttp.Get(_jsonPath, new Dictionary<string, string>(), LargestManifest));
        }
        catch (Exception e)
        {
            throw new IOException($"JSON manifest download from the built-in content folder failed: {e.Message}", e);
        }
    }

    Task<string> ReadFile() => File.Exists(_jsonPath) ? File.ReadAllTextAsync(_jsonPath) : throw new FileNotFoundException(
        "JSON manifest read from the built-in content folder failed because \"liveops.json\" does not exist");
}
