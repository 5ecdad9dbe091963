/*
 * Follows the payload collector from the manifest to the finished collection of payloads. The
 * constructor binds the test class and the Helper before it creates the collector, which thereby
 * gets its manifest, filter, version and bundles from here. A test controls the course by
 * resolving the manifest and the loads listed in Helper.Loading, and steps the world in between.
 * The outcome is read from the promises and the progress of the collector.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Tests.AssetBundles;

/// <summary>The test class itself provides the manifest, refuses payloads whose ID begins with "refused", and is version 1.4 of the game.</summary>
public sealed class PayloadCollectorTests : IDisposable, IAssetBundleManifestProvider, IAssetBundlePayloadFilter, IRuntimeBuildVersion
{
    readonly TestWorld test = new();
    /// <summary>
    /// The same promise is returned for each request, so a test can resolve it before or after the
    /// collector asks for it.
    /// </summary>
    readonly Deferred<LiveOpsManifest> manifest = new();
    readonly Helper helper = new();
    readonly AssetBundlePayloadCollector collector;
    /// <summary>
    /// Must be set before the collector starts. RetrieveManifest then throws it at once instead of
    /// returning a rejected promise.
    /// </summary>
    Exception? providerError;

    public PayloadCollectorTests()
    {
        var container = test.World.Container;
        container.Bind<IAssetBundleManifestProvider>().ToInstance(this);
        container.Bind<IAssetBundlePayloadFilter>().ToInstance(this);
        container.Bind<IRuntimeBuildVersion>().ToInstance(this);
        // Whatever time is requested, the factory returns the one helper of this test, which
        // remembers the time for a later check.
        container.BindFactory<BundleHelperDateTimeFactory>().ToMethod<DateTime, IAssetBundleHelper>((_, time) => helper.WithTime(time));
        collector = container.Instantiator.Create<AssetBundlePayloadCollector>();
    }

    public string BuildVersionString => "1.4";

    public void Dispose() => test.Dispose();

    public IPromise<LiveOpsManifest> RetrieveManifest() => providerError == null ? manifest : throw providerError;
    public bool ShouldLoadAssetBundle(LiveOpsManifestItem item) => !item.Id.StartsWith("refused");

    /// <summary>
    /// In the first case the manifest as a whole needs 1.5, so "a" is left out though it has no
    /// minimum of its own. In the second, "a" needs 1.4.1, which is higher than 1.4, and the filter
    /// drops the other payload. In the third there are no payloads, and the empty country code
    /// counts as none.
    /// </summary>
    [Theory]
    [InlineData("""{ "minVersion": "1.5", "countryCode": "CA", "payloads": [{ "id": "a" }] }""", false, "CA", false)]
    [InlineData("""{ "payloads": [{ "id": "a", "minVersion": "1.4.1" }, { "id": "refused" }] }""", true, null, true)]
    [InlineData("""{ "countryCode": "" }""", true, null, true)]
    public void Without_payloads_for_this_version_the_collection_is_empty_and_loads_immediately(string json, bool meetsMinimum, string? country, bool hasProgress)
    {
        var result = collector.LoadBundles();
        manifest.Resolve(LiveOpsManifest.Parse(json));
        test.Step(2);

        Assert.True(collector.DownloadInfoPromise.IsResolved() && collector.DownloadInfoPromise.Result.ItemsToDownload.Count == 0);
        Assert.Empty(result.Result.PayloadCollection.OrderedPayloads);
        Assert.Equal(meetsMinimum, result.Result.MeetsMinimumVersion.MeetsMinimumVersion);
        Assert.Equal(country, result.Result.GeographicLocation?.CountryCode);
        // In a version that is too old, loading doesn't even begin.
        Assert.Equal(hasProgress, collector.PayloadProgress.TryGetCurrentValue(out _));
    }

    /// <summary>
    /// In each frame only the load that started last is completed, so the bundles finish in a
    /// different order from the manifest's. The result must follow the manifest nevertheless.
    /// </summary>
    [Fact]
    public void At_most_10_payloads_load_at_once_downloads_first_and_results_keep_the_servers_order()
    {
        // 5 of 25 bundles are cached. "NEW1" is a duplicate, because upper and lower case don't matter.
        var ids = Enumerable.Range(0, 25).Select(i => i % 5 == 0 ? $"Cached{i}" : $"new{i}").ToList();
        // The manifest has 27 entries. The duplicate and the refused one are dropped, which leaves
        // 25.
        manifest.Resolve(new()
        {
            CurrentTime = "03/07/2024 14:05:09",
            Payloads = [.. ids.Append("NEW1").Append("refused").Select(id => new LiveOpsManifestItem { Id = id, ByteSize = 10 })],
        });
        collector.CollectDownloadInfo();
        test.Step(5);
        // Despite its name, ItemsToDownload contains the cached bundles, too.
        Assert.Equal(ids.Select(id => id.ToLowerInvariant()), collector.DownloadInfoPromise.Result.ItemsToDownload.Select(item => item.Name));
        // Collecting the download information must not start any load; only LoadBundles does.
        Assert.Empty(helper.Loading);

        var result = collector.LoadBundles();
        var finishedBundles = new List<string>();
        while (result.IsPending())
        {
            test.Step();
            Assert.InRange(helper.Loading.Count, 0, 10);
            if (helper.Loading.Count == 0) continue;
            // A bundle that has just started is the next to finish. The position of the first
            // cached bundle in this list therefore tells how many downloads ended before it
            // started.
            finishedBundles.Add(helper.Loading[^1].Name);
            helper.FinishLast();
        }

        Assert.Equal(ids.Select(id => id.ToLowerInvariant()), result.Result.PayloadCollection.OrderedPayloads.Select(payload => payload.MainBundle.Name));
        // The first cached bundle starts when all 20 downloads have started and at most 9 of them are still running.
        Assert.True(finishedBundles.FindIndex(name => name.StartsWith("cached")) >= 11);
        Assert.True(collector.PayloadProgress.TryGetCurrentValue(out var progress));
        // Only the 20 bundles that aren't cached count towards the total, with 10 bytes each. The
        // acquired bytes are the helper's fixed number.
        Assert.Equal(new(helper.BytesAcquired, TotalBytes: 20 * 10), progress);
        // The server's time from the manifest must have reached the helper through the factory.
        Assert.Equal(new DateTime(2024, 3, 7, 14, 5, 9), helper.Time);
    }

    /// <summary>
    /// "new1" is available, but a single missing bundle is enough to reject both promises, with the
    /// same exception object.
    /// </summary>
    [Fact]
    public void A_bundle_missing_from_the_host_fails_the_whole_collection()
    {
        manifest.Resolve(new() { Payloads = [new() { Id = "new1" }, new() { Id = "missing" }] });
        collector.LoadBundles();
        test.Step(3);

        Assert.Equal("Could not locate asset bundle with id 'missing' in asset bundle manifest", collector.DownloadInfoPromise.Error?.Message);
        Assert.Same(collector.DownloadInfoPromise.Error, collector.DatabasePromise.Error);
    }

    /// <summary>
    /// LoadBundles must catch the exception and hand it to the promises. If it let it through, the
    /// test would end at that call.
    /// </summary>
    [Fact]
    public void An_error_while_retrieving_the_manifest_rejects_all_promises()
    {
        providerError = new InvalidOperationException("No server");
        collector.LoadBundles();
        test.Step();

        Assert.Same(providerError, collector.DownloadInfoPromise.Error);
        Assert.Same(providerError, collector.DatabasePromise.Error);
    }

    /// <summary>
    /// Each size is the highest value of a long, so the sum of both doesn't fit in a long. The null
    /// entry is skipped.
    /// </summary>
    [Fact]
    public void Null_entries_and_huge_sizes_in_a_manifest_do_not_stop_payloads_from_loading()
    {
        manifest.Resolve(LiveOpsManifest.Parse(
            """{ "payloads": [null, { "id": "a", "byteSize": 9223372036854775807 }, { "id": "b", "byteSize": 9223372036854775807 }] }"""));
        collector.LoadBundles();
        test.Step(3);

        // It is enough that both loads have started; they are never completed here.
        Assert.Equal(["a", "b"], helper.Loading.Select(load => load.Name));
    }

    /// <summary>
    /// Plays the host and the cache, and decides by the name alone whether a bundle exists or is
    /// cached.
    /// </summary>
    sealed class Helper : IAssetBundleHelper
    {
        /// <summary>
        /// Holds the loads that are still running, in the order of their start, so its count shows
        /// how many run at once.
        /// </summary>
        public List<(string Name, Deferred<ILiveOpsAssetBundle> Promise)> Loading { get; } = [];
        public DateTime Time { get; private set; }
        public ulong BytesAcquired => 7;

        public Helper WithTime(DateTime time)
        {
            Time = time;
            return this;
        }

        /// <summary>No bundle has localised assets, which would be in another bundle with this ending.</summary>
        public IPromise<bool> IsBundleAvailable(string name) => new Deferred<bool>().Resolve(name != "missing" && !name.EndsWith("_localization"));
        /// <summary>
        /// The comparison is case-sensitive: "Cached0" from the manifest counts as cached only
        /// because the collector asks for names in lower case.
        /// </summary>
        public IPromise<bool> IsBundleCached(string name) => new Deferred<bool>().Resolve(name.StartsWith("cached"));

        public IPromise<ILiveOpsAssetBundle> LoadBundleAsync(string name)
        {
            Loading.Add((name, new()));
            return Loading[^1].Promise;
        }

        /// <summary>Completes the bundle that started to load last.</summary>
        public void FinishLast()
        {
            // The list must not be empty. The entry is removed before the promise is resolved, so
            // the list stays right even if a callback starts the next load immediately.
            var (name, promise) = Loading[^1];
            Loading.RemoveAt(Loading.Count - 1);
            promise.Resolve(new LiveOpsAssetBundle(new AssetBundle(name, new TestContent(), new Resources(), "LiveOps")));
        }
    }
}
