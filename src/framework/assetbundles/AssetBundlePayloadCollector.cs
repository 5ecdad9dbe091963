/*
 * Runs one coroutine that drives both steps and reports through two promises. It unloads earlier
 * bundles, waits for a request, reads the manifest, selects the payloads that fit this game
 * version and resolves the download information. It then waits until loading is requested and
 * loads with limited parallelism, updating the progress each frame. The public methods merely set
 * flags that the coroutine polls, so they can be called before it starts and more than once. A
 * failed manifest or information step rejects both promises; a failed load rejects the database
 * promise.
 */
using System.Collections;
using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>
/// Loads the bundles of the server's manifest in two steps: <see cref="CollectDownloadInfo"/> finds out what has to be downloaded, then
/// <see cref="LoadBundles"/> loads everything. Each payload is a bundle together with its localised assets, if there are any.
/// </summary>
public sealed class AssetBundlePayloadCollector : VantrelBehaviour
{
    /// <summary>
    /// Limits how many payloads load at once: with 12 items, 10 start in the first pass and 2 wait
    /// for a free slot.
    /// </summary>
    const int MaxPayloadsInFlight = 10;

    [Inject] readonly BundleHelperDateTimeFactory helperFactory = null!;
    [Inject] readonly IRuntimeBuildVersion buildVersion = null!;
    [Inject] readonly IAssetBundleManifestProvider manifestProvider = null!;
    [InjectOptional] readonly ITimeOverride? timeOverride;
    [InjectOptional] readonly IAssetBundlePayloadFilter? payloadFilter;

    readonly Deferred<LiveOpsDownloadInfo> downloadInfoDeferred = new();
    readonly Deferred<LiveOpsDownloadResult> databaseDeferred = new();
    readonly DiscernibleNullableStruct<PayloadProgress> progress = new();
    readonly List<(int Index, IPromise<LiveOpsPayload> Promise)> inFlight = new(MaxPayloadsInFlight);

    /// <summary>
    /// Stays null until Run has read the manifest, whose time it may need; CollectInfo and
    /// LoadPayload run after that.
    /// </summary>
    IAssetBundleHelper helper = null!;
    GeographicLocation? location;
    bool startCollectingInfo, startAcquiringBundles;

    /// <summary>The result of <see cref="CollectDownloadInfo"/>, without starting it.</summary>
    public IPromise<LiveOpsDownloadInfo> DownloadInfoPromise => downloadInfoDeferred;

    /// <summary>The result of <see cref="LoadBundles"/>, without starting it: the live content, once all bundles are loaded.</summary>
    public IPromise<LiveOpsDownloadResult> DatabasePromise => databaseDeferred;

    /// <summary>Has no value until loading begins.</summary>
    public IDiscernible<PayloadProgress> PayloadProgress => progress;

    public IPromise<LiveOpsDownloadInfo> CollectDownloadInfo()
    {
        startCollectingInfo = true;
        return downloadInfoDeferred;
    }

    /// <summary>Loads all bundles. First collects the download information, if nobody has requested it yet.</summary>
    public IPromise<LiveOpsDownloadResult> LoadBundles()
    {
        startCollectingInfo = startAcquiringBundles = true;
        return databaseDeferred;
    }

    protected override void Start() => StartRoutine(Run().OrReject(downloadInfoDeferred, databaseDeferred));

    IEnumerator Run()
    {
        // The bundles of an earlier collector are still loaded, because nothing else unloads them.
        foreach (var bundle in World.Resources.Bundles.ToArray()) bundle.Unload();
        while (!startCollectingInfo) yield return null;

        var manifestPromise = manifestProvider.RetrieveManifest();
        yield return manifestPromise.ToYieldInstruction();
        if (manifestPromise.IsRejected())
        {
            Fail(manifestPromise.Error);
            yield break;
        }
        var manifest = manifestPromise.Result;
        // Set before the version check, because FinishWithoutPayloads passes the location on even
        // when the game is too old.
        location = string.IsNullOrEmpty(manifest.CountryCode) ? null : new(manifest.CountryCode);
        if (!IsSatisfied(manifest.MinVersion))
        {
            // Resolves rather than rejects: a game that is too old gets empty content and a flag
            // that tells callers why.
            FinishWithoutPayloads(meetsMinimumVersion: false);
            yield break;
        }
        var availableItems = SelectPayloads(manifest);
        if (availableItems.Count == 0)
        {
            Snitch.Log("Discovered NO active live ops payloads in JSON manifest");
            progress.UpdateValue(new(BytesDownloaded: 0, TotalBytes: 0));
            FinishWithoutPayloads(meetsMinimumVersion: true);
            yield break;
        }
        Snitch.Log($"Discovered the following active live ops payloads in JSON manifest: {string.Join(", ", availableItems.Select(item => item.Id))}");

        // Prefers an overridden time, then the manifest's, and falls back to the clock of World if
        // neither exists.
        helper = helperFactory.Create(timeOverride?.DateTimeUTCOverride ?? manifest.ReadCurrentTime() ?? World.Time.UtcNow);
        var infoPromise = CollectInfo(availableItems).ToPromise();
        yield return infoPromise.ToYieldInstruction();
        if (infoPromise.IsRejected())
        {
            Fail(infoPromise.Error);
            yield break;
        }
        // Lets callers see what must be downloaded before they call LoadBundles; if they already
        // have, the wait below ends at once.
        downloadInfoDeferred.Resolve(infoPromise.Result);
        while (!startAcquiringBundles) yield return null;
        yield return Acquire(infoPromise.Result.ItemsToDownload);
    }

    IEnumerator Acquire(List<LiveOpsDownloadItem> items)
    {
        // Counts just the bytes to download. Negative sizes become 0, as the cast could otherwise
        // turn them into huge numbers: uncached items of 500 and -1 bytes and a cached one of 300
        // give 500.
        ulong total = items.Where(item => !item.DidFindInCache).Aggregate(0ul, (sum, item) => sum + (ulong)Math.Max(0, item.SizeBytes));
        progress.UpdateValue(new(BytesDownloaded: 0, total));

        var payloads = new LiveOpsPayload[items.Count];
        // Starts the downloads first, so that the network is busy while cached bundles are read.
        var waitingIndices = new Queue<int>(Enumerable.Range(0, items.Count).OrderBy(index => items[index].DidFindInCache));
        for (int finishedCount = 0; finishedCount < items.Count;)
        {
            // Goes backwards, so that RemoveAt shifts just the entries that were already checked.
            for (int i = inFlight.Count - 1; i >= 0; i--)
            {
                var (index, promise) = inFlight[i];
                if (promise.IsPending()) continue;
                if (promise.IsRejected())
                {
                    // The first failure ends the routine; DownloadInfoPromise has already been
                    // resolved and stays so.
                    databaseDeferred.Reject(promise.Error);
                    yield break;
                }
                // Stores by item index, so that payloads keep the manifest's order, whatever the
                // order of completion.
                payloads[index] = promise.Result;
                inFlight.RemoveAt(i);
                finishedCount++;
            }
            while (inFlight.Count < MaxPayloadsInFlight && waitingIndices.TryDequeue(out int nextIndex))
                inFlight.Add((nextIndex, LoadPayload(items[nextIndex].Name).ToPromise()));
            progress.UpdateValue(new(helper.BytesAcquired, total));
            yield return null;
        }
        progress.UpdateValue(new(helper.BytesAcquired, total));
        databaseDeferred.Resolve(new(new(payloads), location, new(MeetsMinimumVersion: true)));
    }

    /// <summary>Returns the payloads that support this game version and pass the filter, without duplicates.</summary>
    List<LiveOpsManifestItem> SelectPayloads(LiveOpsManifest manifest) => [.. manifest.Payloads
        .Where(item => IsSatisfied(item.MinVersion) && payloadFilter?.ShouldLoadAssetBundle(item) != false)
        .DistinctBy(item => item.Id.ToLowerInvariant())];

    /// <summary>
    /// An empty or missing minimum admits any game version. Run applies this to the whole manifest,
    /// SelectPayloads to single items.
    /// </summary>
    bool IsSatisfied(string? minVersion) =>
        string.IsNullOrEmpty(minVersion) || FlumewayUtility.IsSameOrHigher(buildVersion.BuildVersionString, minVersion);

    async Task<LiveOpsDownloadInfo> CollectInfo(List<LiveOpsManifestItem> availableItems)
    {
        var info = new LiveOpsDownloadInfo();
        foreach (var item in availableItems)
        {
            string id = item.Id.ToLowerInvariant();
            if (!await helper.IsBundleAvailable(id)) throw NotFound(id);
            info.ItemsToDownload.Add(new(id, await helper.IsBundleCached(id), item.ByteSize));
        }
        return info;
    }

    async Task<LiveOpsPayload> LoadPayload(string id)
    {
        if (!await helper.IsBundleAvailable(id)) throw NotFound(id);
        var mainBundle = await helper.LoadBundleAsync(id);
        // A payload may lack localised assets: for the id "winter", a missing
        // "winter_localization" gives null instead of an error.
        string localizationId = id + "_localization";
        return new(mainBundle, await helper.IsBundleAvailable(localizationId) ? await helper.LoadBundleAsync(localizationId) : null);
    }

    /// <summary>
    /// Settles both promises at once, so that a caller who awaits the content isn't left waiting,
    /// even though LoadBundles may not have been called.
    /// </summary>
    void FinishWithoutPayloads(bool meetsMinimumVersion)
    {
        downloadInfoDeferred.Resolve(new());
        databaseDeferred.Resolve(new(new(), location, new(meetsMinimumVersion)));
    }

    void Fail(Exception? error)
    {
        downloadInfoDeferred.Reject(error);
        databaseDeferred.Reject(error);
    }

    static KeyNotFoundException NotFound(string id) => new($"Could not locate asset bundle with id '{id}' in asset bundle manifest");
}
