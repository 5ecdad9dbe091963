/*
 * Turns bundle names into loaded bundles, choosing between the content host and the content built
 * into the game. Initialize starts a routine that reads both manifests and then resolves one
 * shared promise, and lookups and loads wait for it because the bundle list and the cache don't
 * exist earlier. A load starts background tasks for the bundle and its dependencies and records
 * them by name. Frame collects finished tasks and moves each name to the loaded bundles or to the
 * errors, while the routine of each load polls these two dictionaries until it can resolve or
 * reject its promise. Background tasks hand over results only through their Task and don't touch
 * the dictionaries.
 */
using System.Collections;
using System.Globalization;
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.AssetBundles;

/// <summary>
/// Loads bundles from the content host, or the built-in ones if they are up to date. Downloads are cached on the device. Loaded bundles stay
/// loaded when this component is destroyed.
/// </summary>
public sealed class LiveAssetBundleHelper : VantrelBehaviour, IAssetBundleHelper
{
    /// <summary>
    /// Serves as the folder on the host, the name of the manifest's bundle in it, and the cache
    /// folder on the device. Another value changes the URLs and leaves existing cached files
    /// behind.
    /// </summary>
    const string BundlesFolderName = "bundles";
    /// <summary>
    /// 16,777,216 bytes. A longer manifest response makes initialization fail.
    /// </summary>
    const int MaxManifestBytes = 1 << 24;
    /// <summary>
    /// Counted from a file's last write time, which BundleCache.TryRead renews, so a bundle that is
    /// read regularly stays.
    /// </summary>
    const int DaysUnusedBundlesAreKept = 60;

    [Inject] readonly AppliedAssetBundleSources payloadSources = null!;
    [Inject] readonly DateTime curTime;
    [Inject] readonly IAssetBundleVersionContainerProvider versionProvider = null!;
    [InjectOptional] readonly BuiltInContentSubfolder? builtInContentSubfolder;

    readonly Deferred isInitialized = new();

    // Bundles by name: each is in at most one of these. m_DownloadingWWWs contains all that are loading, even from the cache or the built-in content.
    readonly Dictionary<string, ILiveOpsAssetBundle> m_LoadedAssetBundles = [];
    /// <summary>
    /// Entries are never removed: after one failure, later loads that need this bundle are rejected
    /// with the same message, without another attempt.
    /// </summary>
    readonly Dictionary<string, string> m_DownloadingErrors = [];
    readonly Dictionary<string, BundleLoadOperation> m_DownloadingWWWs = [];

    readonly CancellationTokenSource cancellation = new();

    /// <summary>
    /// Set by InitializeOverFrames, like the bundle list below. Code that uses either has to run
    /// after the promise of Initialize is resolved.
    /// </summary>
    BundleCache cache = null!;
    AvailableBundles bundles = null!;
    bool hasBegunInitializing;
    ulong bytesFinished;

    /// <summary>
    /// Adds the running loads to the finished ones. With 3000 bytes finished and one load at 500 it
    /// returns 3500, and still does after Frame has moved those 500 to bytesFinished. A failed load
    /// counts as 0, so the sum can drop. Bundles read from the cache add nothing, and neither does
    /// the manifest.
    /// </summary>
    public ulong BytesAcquired
    {
        get
        {
            ulong bytes = bytesFinished;
            foreach (var operation in m_DownloadingWWWs.Values) bytes += operation.BytesDownloadedFromWeb;
            return bytes;
        }
    }

    /// <summary>
    /// No slash is inserted after AssetBundleDownloadURL, so that value has to bring its own.
    /// </summary>
    string BundlesUrl =>
        $"{payloadSources.AssetBundleDownloadURL}{versionProvider.AssetBundleVersionContainer}/{GetPlatformName()}/{BundlesFolderName}/";

    public static string GetBundlesFolderName() => BundlesFolderName;

    /// <summary>Not used for any URL: the bundle manifest is in the bundles folder.</summary>
    public static string GetManifestFolderName() => "manifest";
    public static string? GetPlatformName() => ApplicationPlatformProvider.GetCurrentPlatformName();

    /// <summary>Formats a date as the live-content servers read and write it.</summary>
    public static string FormatDateForServerTime(DateTime date) => date.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Fetches the bundle manifests once. All other operations wait for them.</summary>
    public IPromise Initialize()
    {
        if (!hasBegunInitializing)
        {
            // Set before the routine starts and never reset, so later calls share the same
            // promise, whatever its outcome.
            hasBegunInitializing = true;
            StartRoutine(InitializeOverFrames().OrReject(isInitialized));
        }
        return isInitialized;
    }

    public IPromise<bool> IsBundleAvailable(string assetBundleName) =>
        Initialize().ThenResolveWith(() => Find(assetBundleName) != null);

    /// <summary>
    /// A built-in bundle counts as cached. For the host's version this checks only that a file with
    /// the right hash in its name exists; its content is verified when it is loaded.
    /// </summary>
    public IPromise<bool> IsBundleCached(string assetBundleName) => Initialize().ThenResolveWith(() =>
        Find(assetBundleName) is { } info && (info.IsBuiltIn || cache.Contains(info.AssetBundleName, info.Hash)));

    /// <summary>
    /// Each call has its own promise and routine, but calls for the same bundle share one
    /// background task, because LoadAssetBundleInternal skips names it already knows.
    /// </summary>
    public IPromise<ILiveOpsAssetBundle> LoadBundleAsync(string assetBundleName) => Initialize().Then(() =>
    {
        var bundlePromise = new Deferred<ILiveOpsAssetBundle>();
        StartRoutine(LoadOverFrames(bundles.RemapVariantName(assetBundleName), bundlePromise).OrReject(bundlePromise));
        return (IPromise<ILiveOpsAssetBundle>)bundlePromise;
    });

    protected override void Frame()
    {
        if (m_DownloadingWWWs.Count == 0) return;
        foreach (var (name, operation) in m_DownloadingWWWs.ToArray())
        {
            if (!operation.Task.IsCompleted) continue;
            // Removed before the result is read, so that a failed task also leaves the dictionary
            // and isn't handled again in the next frame.
            m_DownloadingWWWs.Remove(name);
            try
            {
                // Doesn't block, as the task is completed. Unlike Task.Result, it throws the
                // original exception rather than an AggregateException, so the message below names
                // the real cause.
                var (bytesFromWeb, content) = operation.Task.GetAwaiter().GetResult();
                bytesFinished += bytesFromWeb ?? 0;
                m_LoadedAssetBundles.Add(name, new LiveOpsAssetBundle(new AssetBundle(name, content, World.Resources, LiveBundleUtility.ContentRoot)));
            }
            catch (Exception error)
            {
                m_DownloadingErrors[name] = $"Failed downloading bundle {name}: {error.Message}";
            }
        }
    }

    protected override void Destroyed() => cancellation.Cancel();

    IEnumerator InitializeOverFrames()
    {
        cache = new(Path.Combine(World.Device.DataFolder, BundlesFolderName));
        var builtInManifest = ReadBuiltInManifest();

        // The bundle with the manifest is named like its folder. The time in the query keeps HTTP caches from returning an old manifest.
        string url = $"{BundlesUrl}{BundlesFolderName}?cacheId={curTime.Ticks}";
        var download = World.RunInBackground(() => ContentHttp.Get(url, payloadSources.ExtraHeaders, MaxManifestBytes, cancellation.Token));
        yield return new WaitUntil(() => download.IsCompleted);
        if (!download.IsCompletedSuccessfully)
        {
            // Null if the download was cancelled, since a cancelled task has no exception.
            var error = download.Exception?.InnerException;
            throw new IOException($"Asset bundle manifest download from url '{url}' failed with error: {error?.Message}", error);
        }
        var bundle = TryOpen(download.Result) ?? throw new InvalidDataException($"No asset bundle found in response from {url}");
        var manifest = AssetBundleManifest.Read(bundle)
            ?? throw new InvalidDataException($"No instance of AssetBundleManifest found within asset bundle downloaded from {url}");
        bundles = new(manifest, builtInManifest, payloadSources.ActiveVariants);

        // Finishes before the promise is resolved, so that no load of this component reads the
        // cache while old files are deleted. Its outcome isn't checked: a failed cleanup doesn't
        // stop initialization.
        var cleanup = World.RunInBackground(() =>
        {
            cache.RemoveUnused(TimeSpan.FromDays(DaysUnusedBundlesAreKept));
            return Task.FromResult(true);
        });
        yield return new WaitUntil(() => cleanup.IsCompleted);
        isInitialized.Resolve();
    }

    /// <summary>
    /// Returns null in each case where there is no usable list. AvailableBundles then offers only
    /// the host's bundles.
    /// </summary>
    AssetBundleManifest? ReadBuiltInManifest()
    {
        if (builtInContentSubfolder == null)
        {
            Snitch.Log("No built-in bundle subfolder is specified: skipping built-in bundles");
            return null;
        }
        // The manifest's bundle has the same name as its folder: for a subfolder "abc" the path is
        // "abc/abc".
        string path = BuiltInPath(builtInContentSubfolder.Subfolder);
        if (World.Resources.TryRead(path) is not { } file)
        {
            Snitch.Log($"No bundles came with the program: there is nothing at {path}");
            return null;
        }
        if (TryOpen(file) is not { } bundle)
        {
            Snitch.LogWarning($"The bundles that came with the program can't be used: their list, {path}, is damaged");
            return null;
        }
        var manifest = AssetBundleManifest.Read(bundle);
        Snitch.Log(manifest != null
            ? $"Built-in bundles: {string.Join(' ', manifest.AllAssetBundles)}"
            : $"The built-in manifest bundle '{path}' holds no manifest");
        return manifest;
    }

    /// <summary>
    /// Expects a name whose variant is already chosen. Dependencies come from the manifest of the
    /// version in use, with their variants chosen too.
    /// </summary>
    IEnumerator LoadOverFrames(string name, Deferred<ILiveOpsAssetBundle> bundlePromise)
    {
        LoadAssetBundleInternal(name);
        string[] dependencies = bundles.DependenciesOf(name);
        foreach (string dependency in dependencies) LoadAssetBundleInternal(dependency);
        while (true)
        {
            // The first failure rejects the promise at once. The other loads continue, and Frame
            // still stores their results for later calls.
            string? failedBundle = m_DownloadingErrors.ContainsKey(name) ? name : Array.Find(dependencies, m_DownloadingErrors.ContainsKey);
            if (failedBundle != null)
            {
                bundlePromise.Reject(new IOException(m_DownloadingErrors[failedBundle]));
                yield break;
            }
            // The main bundle may be ready first, but is handed out only when its dependencies are
            // loaded too.
            if (m_LoadedAssetBundles.TryGetValue(name, out var bundle) && Array.TrueForAll(dependencies, m_LoadedAssetBundles.ContainsKey))
            {
                bundlePromise.Resolve(bundle);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>Does nothing if the bundle is already loaded, is loading or has failed.</summary>
    void LoadAssetBundleInternal(string name)
    {
        if (m_LoadedAssetBundles.ContainsKey(name) || m_DownloadingWWWs.ContainsKey(name) || m_DownloadingErrors.ContainsKey(name)) return;
        m_DownloadingWWWs.Add(name, bundles.GetWebOrElseBuiltInHash(name, out var outdatedBuiltInHash) switch
        {
            // The bundle doesn't exist. The message is empty, because Frame adds the bundle's name.
            null => new(Task.FromException<(ulong?, ContentSource)>(new IOException(""))),
            { IsBuiltIn: true } => LoadBuiltIn(name),
            { Hash: var hash } => LoadFromWebOrCache(name, hash, outdatedBuiltInHash),
        });
    }

    BundleLoadOperation LoadBuiltIn(string name)
    {
        string path = BuiltInPath(name);
        Snitch.Log($"Loading Asset Bundle {name} from built-in content...");
        // A file on disk is read in the background task. Otherwise the resource is read here,
        // before the task starts.
        string? diskPath = World.Resources.PathOnDisk(path);
        byte[]? packedContent = diskPath == null ? World.Resources.TryRead(path) : null;
        return new(World.RunInBackground(async () =>
        {
            byte[] content = diskPath != null ? await File.ReadAllBytesAsync(diskPath, cancellation.Token) : packedContent ?? [];
            ContentSource? bundle = TryOpen(content);
            Snitch.Log($"AsyncOperation for asset bundle at '{path}' is completed with result: {(bundle == null ? "null" : name)}");
            Snitch.Log($"Finished awaiting load of asset bundle at '{path}'");
            return ((ulong?)null, bundle ?? throw new InvalidDataException($"File system read at {path} did not return a valid AssetBundle"));
        }));
    }

    BundleLoadOperation LoadFromWebOrCache(string name, BundleHash hash, BundleHash outdatedBuiltInHash)
    {
        Snitch.Log(outdatedBuiltInHash.IsValid
            ? $"Loading Asset Bundle {name} from web/cache (web hash '{hash}' did not match local hash '{outdatedBuiltInHash}')..."
            : $"Loading Asset Bundle {name} from web/cache...");
        // The hash makes the URL differ for each version, so an HTTP cache can't answer with an
        // older one.
        string url = $"{BundlesUrl}{name}?hash={hash}";
        var download = new BundleDownload(cache, url, payloadSources.ExtraHeaders, name, hash, bundles.SizeOnHost(name));
        // The delegate lets BytesAcquired follow the progress while the task is still running.
        return new(World.RunInBackground(Load), () => download.BytesReceived);

        async Task<(ulong?, ContentSource)> Load()
        {
            byte[] content;
            try
            {
                // TryRead also returns null for a corrupted file, which is then downloaded again.
                // Without a download, BytesReceived stays 0.
                content = cache.TryRead(name, hash) ?? await download.Run(cancellation.Token);
            }
            catch (Exception error)
            {
                throw new IOException($"Download at {url} failed with error message: '{error.Message}'", error);
            }
            return (download.BytesReceived, TryOpen(content) ?? throw new InvalidDataException($"Download at {url} did not return a valid AssetBundle"));
        }
    }

    BundleInfo? Find(string assetBundleName) => bundles.GetWebOrElseBuiltInHash(bundles.RemapVariantName(assetBundleName), out _);

    /// <summary>
    /// Needs a subfolder. That holds for built-in bundles, because without one there is no built-in
    /// manifest to list them.
    /// </summary>
    string BuiltInPath(string name) => $"{builtInContentSubfolder!.Subfolder}/{name}";

    /// <summary>
    /// Turns only InvalidDataException into null, so that each caller can report where the damaged
    /// file came from.
    /// </summary>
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
