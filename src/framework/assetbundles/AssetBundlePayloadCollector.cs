using System.Collections;
using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>
/// Turns the server's list of live content into loaded bundles, in two steps: first it finds out what has to be downloaded, then, when
/// told to, it loads everything.
/// </summary>
public sealed class AssetBundlePayloadCollector : VantrelBehaviour
{
    const int MostPayloadsInFlight = 10;

    [Inject] readonly BundleHelperDateTimeFactory helperFactory = null!;
    [Inject] readonly IRuntimeBuildVersion buildVersion = null!;
    [Inject] readonly IAssetBundleManifestProvider manifestProvider = null!;
    [InjectOptional] readonly ITimeOverride? timeOverride;
    [InjectOptional] readonly IAssetBundlePayloadFilter? payloadFilter;

    readonly Deferred<LiveOpsDownloadInfo> downloadInfoDeferred = new();
    readonly Deferred<LiveOpsDownloadResult> databaseDeferred = new();
    readonly DiscernibleNullableStruct<PayloadProgress> progress = new();
    readonly List<(int Index, IPromise<LiveOpsPayload> Promise)> inFlight = new(MostPayloadsInFlight);

    IAssetBundleHelper helper = null!;
    GeographicLocation? location;
    bool startCollectingInfo, startAcquiringBundles;

    public IPromise<LiveOpsDownloadInfo> DownloadInfoPromise => downloadInfoDeferred;
    public IPromise<LiveOpsDownloadResult> DatabasePromise => databaseDeferred;

    /// <summary>Without a value until the loading begins.</summary>
    public IDiscernible<PayloadProgress> PayloadProgress => progress;

    public IPromise<LiveOpsDownloadInfo> CollectDownloadInfo()
    {
        startCollectingInfo = true;
        return downloadInfoDeferred;
    }

    /// <summary>Also collects the information, if nobody asked for it.</summary>
    public IPromise<LiveOpsDownloadResult> LoadBundles()
    {
        startCollectingInfo = startAcquiringBundles = true;
        return databaseDeferred;
    }

    protected override void Start() => StartRoutine(Run().OrReject(downloadInfoDeferred, databaseDeferred));

    IEnumerator Run()
    {
        foreach (var bundle in World.Resources.Bundles.ToArray()) bundle.Unload();
        while (!startCollectingInfo) yield return null;

        var retrieved = manifestProvider.RetrieveManifest();
        yield return retrieved.ToYieldInstruction();
        if (retrieved.IsRejected())
        {
            Fail(retrieved.Error);
            yield break;
        }
        var manifest = retrieved.Result;
        location = string.IsNullOrEmpty(manifest.CountryCode) ? null : new(manifest.CountryCode);
        if (!IsSatisfied(manifest.MinVersion))
        {
            FinishWithoutPayloads(meetsMinimumVersion: false);
            yield break;
        }
        var available = SelectPayloads(manifest);
        if (available.Count == 0)
        {
            Snitch.Log("Discovered NO active live ops payloads in JSON manifest");
            progress.UpdateValue(new(0, 0));
            FinishWithoutPayloads(meetsMinimumVersion: true);
            yield break;
        }
        Snitch.Log($"Discovered the following active live ops payloads in JSON manifest: {string.Join(", ", available.Select(item => item.Id))}");

        helper = helperFactory.Create(timeOverride?.DateTimeUTCOverride ?? manifest.ReadCurrentTime() ?? World.Time.UtcNow);
        var collected = CollectInfo(available).ToPromise();
        yield return collected.ToYieldInstruction();
        if (collected.IsRejected())
        {
            Fail(collected.Error);
            yield break;
        }
        downloadInfoDeferred.Resolve(collected.Result);
        while (!startAcquiringBundles) yield return null;
        yield return Acquire(collected.Result.ItemsToDownload);
    }

    IEnumerator Acquire(List<LiveOpsDownloadItem> items)
    {
        ulong total = items.Where(item => !item.DidFindInCache).Aggregate(0ul, (sum, item) => sum + (ulong)Math.Max(0, item.SizeBytes));
        progress.UpdateValue(new(0, total));

        var payloads = new LiveOpsPayload[items.Count];
        // Downloads first: the network works while the cache is read.
        var waiting = new Queue<int>(Enumerable.Range(0, items.Count).OrderBy(index => items[index].DidFindInCache));
        for (int finished = 0; finished < items.Count;)
        {
            for (int i = inFlight.Count - 1; i >= 0; i--)
            {
                var (index, promise) = inFlight[i];
                if (promise.IsPending()) continue;
                if (promise.IsRejected())
                {
                    databaseDeferred.Reject(promise.Error);
                    yield break;
                }
                payloads[index] = promise.Result;
                inFlight.RemoveAt(i);
                finished++;
            }
            while (inFlight.Count < MostPayloadsInFlight && waiting.TryDequeue(out int next))
                inFlight.Add((next, LoadPayload(items[next].Name).ToPromise()));
            progress.UpdateValue(new(helper.BytesAcquired, total));
            yield return null;
        }
        progress.UpdateValue(new(helper.BytesAcquired, total));
        databaseDeferred.Resolve(new(new(payloads), location, new(true)));
    }

    /// <summary>Those for this version of the game that the filter takes. Each counts once, however often it is listed.</summary>
    List<LiveOpsManifestItem> SelectPayloads(LiveOpsManifest manifest) => [.. manifest.Payloads
        .Where(item => IsSatisfied(item.MinVersion) && payloadFilter?.ShouldLoadAssetBundle(item) != false)
        .DistinctBy(item => item.Id.ToLowerInvariant())];

    bool IsSatisfied(string? minVersion) =>
        string.IsNullOrEmpty(minVersion) || FlumewayUtility.IsSameOrHigher(buildVersion.BuildVersionString, minVersion);

    async Task<LiveOpsDownloadInfo> CollectInfo(List<LiveOpsManifestItem> available)
    {
        var info = new LiveOpsDownloadInfo();
        foreach (var item in available)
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
        var main = await helper.LoadBundleAsync(id);
        string localization = id + "_localization";
        return new(main, await helper.IsBundleAvailable(localization) ? await helper.LoadBundleAsync(localization) : null);
    }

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
