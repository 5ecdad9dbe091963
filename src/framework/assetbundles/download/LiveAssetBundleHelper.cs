using System.Collections;
using System.Globalization;
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.AssetBundles;

/// <summary>
/// Bundles of the content host, unless the program came with the same version. What was downloaded once stays on the device. What it
/// loaded stays loaded when it ends.
/// </summary>
public sealed class LiveAssetBundleHelper : VantrelBehaviour, IAssetBundleHelper
{
    const string BundlesFolderName = "bundles";
    const int LargestManifest = 1 << 24;
    const int DaysUnusedBundlesAreKept = 60;

    [Inject] readonly AppliedAssetBundleSources payloadSources = null!;
    [Inject] readonly DateTime curTime;
    [Inject] readonly IAssetBundleVersionContainerProvider versionProvider = null!;
    [InjectOptional] readonly BuiltInContentSubfolder? builtInContentSubfolder;

    readonly Deferred isInitialized = new();
    readonly Dictionary<string, ILiveOpsAssetBundle> m_LoadedAssetBundles = [];
    readonly Dictionary<string, string> m_DownloadingErrors = [];
    readonly Dictionary<string, BundleLoadOperation> m_DownloadingWWWs = [];
    readonly CancellationTokenSource end = new();

    BundleCache cache = null!;
    AssetBundleManifest? m_AssetBundleManifest, builtInBundleManifest;
    bool hasBegunInitializing;
    ulong bytesFinished;

    public ulong BytesAcquired
    {
        get
        {
            ulong bytes = bytesFinished;
            foreach (var operation in m_DownloadingWWWs.Values) bytes += operation.BytesDownloadedFromWeb;
            return bytes;
        }
    }

    string BundlesUrl =>
        $"{payloadSources.AssetBundleDownloadURL}{versionProvider.AssetBundleVersionContainer}/{GetPlatformName()}/{BundlesFolderName}/";

    public static string GetBundlesFolderName() => BundlesFolderName;
    public static string GetManifestFolderName() => "manifest";
    public static string? GetPlatformName() => ApplicationPlatformProvider.GetCurrentPlatformName();

    /// <summary>The form of all dates that the servers of live content read and write.</summary>
    public static string FormatDateForServerTime(DateTime date) => date.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Fetches the lists of bundles once; all other operations wait for them.</summary>
    public IPromise Initialize()
    {
        if (!hasBegunInitializing)
        {
            hasBegunInitializing = true;
            StartRoutine(InitializeOverFrames());
        }
        return isInitialized;
    }

    public IPromise<bool> IsBundleAvailable(string assetBundleName) =>
        Initialize().ThenResolveWith(() => GetWebOrElseBuiltInHash(RemapVariantName(assetBundleName), out _) != null);

    public IPromise<bool> IsBundleCached(string assetBundleName) => Initialize().ThenResolveWith(() =>
        GetWebOrElseBuiltInHash(RemapVariantName(assetBundleName), out _) is { } info && (info.IsBuiltIn || cache.Contains(info.AssetBundleName, info.Hash)));

    public IPromise<ILiveOpsAssetBundle> LoadBundleAsync(string assetBundleName) => Initialize().Then(() =>
    {
        var loaded = new Deferred<ILiveOpsAssetBundle>();
        StartRoutine(LoadOverFrames(RemapVariantName(assetBundleName), loaded));
        return (IPromise<ILiveOpsAssetBundle>)loaded;
    });

    protected override void Frame()
    {
        if (m_DownloadingWWWs.Count == 0) return;
        foreach (var (name, operation) in m_DownloadingWWWs.ToArray())
        {
            if (!operation.Task.IsCompleted) continue;
            m_DownloadingWWWs.Remove(name);
            if (operation.Task.IsCompletedSuccessfully)
            {
                bytesFinished += operation.BytesDownloadedFromWeb;
                var bundle = new AssetBundle(name, operation.Task.Result.Bundle, World.Resources, LiveBundleUtility.ContentRoot);
                m_LoadedAssetBundles.Add(name, new LiveOpsAssetBundle(bundle));
            }
            else m_DownloadingErrors[name] = $"Failed downloading bundle {name}: {operation.Task.Exception?.InnerException?.Message}";
        }
    }

    protected override void Destroyed() => end.Cancel();

    IEnumerator InitializeOverFrames()
    {
        cache = new(Path.Combine(World.Device.DataFolder, BundlesFolderName));
        ReadBuiltInManifest();

        string url = $"{BundlesUrl}{BundlesFolderName}?cacheId={curTime.Ticks}";
        var download = Task.Run(() => ContentHttp.Get(url, payloadSources.ExtraHeaders, LargestManifest, end.Token));
        yield return new WaitUntil(() => download.IsCompleted);
        if (!download.IsCompletedSuccessfully)
        {
            var error = download.Exception?.InnerException;
            isInitialized.Reject(new IOException($"Asset bundle manifest download from url '{url}' failed with error: {error?.Message}", error));
            yield break;
        }
        if (TryOpen(download.Result) is not { } bundle)
        {
            isInitialized.Reject(new InvalidDataException($"No asset bundle found in response from {url}"));
            yield break;
        }
        m_AssetBundleManifest = AssetBundleManifest.Read(bundle);
        if (m_AssetBundleManifest == null)
        {
            isInitialized.Reject(new InvalidDataException($"No instance of AssetBundleManifest found within asset bundle downloaded from {url}"));
            yield break;
        }

        var clearing = Task.Run(() => cache.RemoveUnused(TimeSpan.FromDays(DaysUnusedBundlesAreKept)));
        yield return new WaitUntil(() => clearing.IsCompleted);
        isInitialized.Resolve();
    }

    void ReadBuiltInManifest()
    {
        if (builtInContentSubfolder == null)
        {
            Snitch.Log("No built-in bundle subfolder is specified: skipping built-in bundles");
            return;
        }
        string path = BuiltInPath(builtInContentSubfolder.Subfolder);
        if (World.Resources.TryRead(path) is not { } file || TryOpen(file) is not { } bundle)
        {
            Snitch.LogWarning($"The request for the built-in manifest bundle failed: there is no bundle at {path}");
            return;
        }
        builtInBundleManifest = AssetBundleManifest.Read(bundle);
        Snitch.Log(builtInBundleManifest != null
            ? $"Built-in bundles: {string.Join(' ', builtInBundleManifest.AllAssetBundles)}"
            : $"The built-in manifest bundle '{path}' holds no manifest");
    }

    IEnumerator LoadOverFrames(string name, Deferred<ILiveOpsAssetBundle> loaded)
    {
        LoadAssetBundleInternal(name);
        string[] dependencies = DependenciesOf(name);
        foreach (string dependency in dependencies) LoadAssetBundleInternal(dependency);
        while (true)
        {
            string? failed = m_DownloadingErrors.ContainsKey(name) ? name : Array.Find(dependencies, m_DownloadingErrors.ContainsKey);
            if (failed != null)
            {
                loaded.Reject(new IOException(m_DownloadingErrors[failed]));
                yield break;
            }
            if (m_LoadedAssetBundles.TryGetValue(name, out var bundle) && Array.TrueForAll(dependencies, m_LoadedAssetBundles.ContainsKey))
            {
                loaded.Resolve(bundle);
                yield break;
            }
            yield return null;
        }
    }

    string[] DependenciesOf(string name)
    {
        if (GetWebOrElseBuiltInHash(name, out _) is not { } info) return [];
        var manifest = info.IsBuiltIn ? builtInBundleManifest! : m_AssetBundleManifest!;
        return [.. manifest.GetAllDependencies(name).Select(RemapVariantName)];
    }

    /// <summary>Does nothing for a bundle that is there, on its way, or failed.</summary>
    void LoadAssetBundleInternal(string name)
    {
        if (m_LoadedAssetBundles.ContainsKey(name) || m_DownloadingWWWs.ContainsKey(name) || m_DownloadingErrors.ContainsKey(name)) return;
        m_DownloadingWWWs.Add(name, GetWebOrElseBuiltInHash(name, out var bustedLocalHash) switch
        {
            null => new(Task.FromException<(ulong?, ContentSource)>(new IOException(""))),
            { IsBuiltIn: true } => LoadBuiltIn(name),
            { Hash: var hash } => LoadFromWebOrCache(name, hash, bustedLocalHash),
        });
    }

    BundleLoadOperation LoadBuiltIn(string name)
    {
        string path = BuiltInPath(name);
        Snitch.Log($"Loading Asset Bundle {name} from built-in content...");
        string? place = World.Resources.PathOnDisk(path);
        byte[]? packed = place == null ? World.Resources.TryRead(path) : null;
        return new(Task.Run(async () =>
        {
            byte[] content = place != null ? await File.ReadAllBytesAsync(place, end.Token) : packed ?? [];
            ContentSource bundle = TryOpen(content) ?? throw new InvalidDataException($"File system read at {path} did not return a valid AssetBundle");
            return ((ulong?)null, bundle);
        }));
    }

    BundleLoadOperation LoadFromWebOrCache(string name, BundleHash hash, BundleHash bustedLocalHash)
    {
        Snitch.Log(bustedLocalHash.IsValid
            ? $"Loading Asset Bundle {name} from web/cache (web hash '{hash}' did not match local hash '{bustedLocalHash}')..."
            : $"Loading Asset Bundle {name} from web/cache...");
        string url = $"{BundlesUrl}{name}?hash={hash}";
        var download = new BundleDownload(cache, url, payloadSources.ExtraHeaders, name, hash, m_AssetBundleManifest!.GetSize(name));
        return new(Task.Run(Load), () => download.BytesReceived);

        async Task<(ulong?, ContentSource)> Load()
        {
            byte[] content;
            try
            {
                content = cache.TryRead(name, hash) ?? await download.Run(end.Token);
            }
            catch (Exception e)
            {
                throw new IOException($"Download at {url} failed with error message: '{e.Message}'", e);
            }
            return (download.BytesReceived, TryOpen(content) ?? throw new InvalidDataException($"Download at {url} did not return a valid AssetBundle"));
        }
    }

    /// <summary>The host's version, unless the program came with the same one or only the program has it.</summary>
    /// <param name="bustedLocalHash">That of a built-in version that is out of date.</param>
    BundleInfo? GetWebOrElseBuiltInHash(string name, out BundleHash bustedLocalHash)
    {
        var web = m_AssetBundleManifest?.GetAssetBundleHash(name) ?? default;
        var builtIn = builtInBundleManifest?.GetAssetBundleHash(name) ?? default;
        bustedLocalHash = web.IsValid && web != builtIn ? builtIn : default;
        if (builtIn.IsValid && (web == builtIn || !web.IsValid)) return new(name, builtIn, IsBuiltIn: true);
        return web.IsValid ? new(name, web, IsBuiltIn: false) : null;
    }

    /// <summary>The variant of the bundle that is most wanted; a name without variants stays as it is.</summary>
    string RemapVariantName(string name)
    {
        const int NotActive = int.MaxValue - 1;
        string? chosen = null;
        int best = int.MaxValue;
        foreach (var manifest in new[] { m_AssetBundleManifest, builtInBundleManifest })
        {
            foreach (string candidate in manifest?.AllAssetBundlesWithVariant ?? [])
            {
                string[] parts = candidate.Split('.');
                if (parts[0] != name.Split('.')[0]) continue;
                int rank = Array.IndexOf(payloadSources.ActiveVariants, parts[1]);
                if (rank < 0) rank = NotActive;
                if (rank < best) (chosen, best) = (candidate, rank);
            }
        }
        if (best == NotActive)
            Snitch.LogWarning($"Ambigious asset bundle variant chosen because there was no matching active variant: {chosen}");
        return chosen ?? name;
    }

    string BuiltInPath(string name) => $"{builtInContentSubfolder!.Subfolder}/{name}";

    static ContentArchive? TryOpen(byte[] file)
    {
        try
        {
            return new(file);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
