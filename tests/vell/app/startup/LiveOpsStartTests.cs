/*
 * Checks when the player is asked before a bundle is downloaded and how the download progress is
 * reported. The test class itself is bound as manifest provider, bundle helper and bundle, and
 * answers from its fields, so bundleSize and isCached must be set before Start. Start creates the
 * collector and the resolver on those bindings and returns the progress that they feed. The tests
 * then let time pass and read the question, the progress and the number of bytes acquired.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Online;
using Vell.Tests.Menu;

namespace Vell.Tests.App;

/// <summary>The test class stands in for the content host, which has a single bundle of a given size. A download that has begun stays at 1 MB.</summary>
public sealed class LiveOpsStartTests : IDisposable, IAssetBundleManifestProvider, IAssetBundleHelper, ILiveOpsAssetBundle
{
    const float Megabyte = 1024 * 1024;

    readonly TestServiceScene scene = new();
    readonly Deferred<LiveOpsDownloadResult> result = new();
    /// <summary>
    /// Stays pending until a test resolves it, which holds the download at its first megabyte.
    /// </summary>
    readonly Deferred<ILiveOpsAssetBundle> download = new();
    bool isCached;
    float bundleSize;

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// The first row meets all three conditions for the question. Each other row misses one:
    /// exactly 2 MB is not more than 2 MB, the network is not mobile, or the bundle is cached.
    /// </summary>
    [Theory]
    [InlineData(2.1f, true, false, true)]
    [InlineData(2, true, false, false)]
    [InlineData(2.7f, false, false, false)]
    [InlineData(2.7f, true, true, false)]
    public void The_player_is_asked_before_a_download_of_more_than_2_MB_over_a_mobile_network(float megabytes, bool isOnMobileNetwork, bool isCached, bool expectsQuestion)
    {
        (bundleSize, this.isCached) = (megabytes * Megabyte, isCached);
        scene.Test.World.Device.Platform.usesMobileNetwork = isOnMobileNetwork;
        var progress = Start();
        scene.Test.RunSeconds(1);

        var question = scene.Scene.Find<OnlineGameModal>();
        Assert.Equal(expectsQuestion, question != null);
        // The count leaves 0 only in LoadBundleAsync, so it tells whether a download was begun.
        bool isLoading = BytesAcquired > 0;
        Assert.Equal(!expectsQuestion, isLoading);
        if (question == null) return;
        // The 2.1 MB are cut to 2. The leading space keeps a text such as "12 MB" from matching.
        Assert.Contains(" 2 MB", question.introDescription.Text);
        question.Confirm();
        scene.Test.RunSeconds(1);
        Assert.Equal("1 MB / 2 MB", progress.LoadingMessage.Current);
    }

    [Fact]
    public void The_download_progress_is_shown_in_whole_megabytes()
    {
        bundleSize = 15.9f * Megabyte;
        var progress = Start();
        // No frame has run since Start, so the progress still has its initial values.
        Assert.Equal("", progress.LoadingMessage.Current);
        Assert.Equal(0, progress.TotalMB);
        Assert.Equal(0, progress.LoadingPercentage.Current);
        scene.Test.RunSeconds(1);
        Assert.Equal("1 MB / 15 MB", progress.LoadingMessage.Current);
        // The message cuts the size to 15, but the total keeps its fraction. The product of 15.9f
        // and 1024 * 1024 is a whole number, so the cast to long in the manifest loses nothing and
        // the values can be compared exactly.
        Assert.Equal(15.9f, progress.TotalMB);
        Assert.Equal(1 / 15.9f, progress.LoadingPercentage.Current, 3);

        download.Resolve(this);
        // Gives the resolved download a few frames to reach the result.
        scene.Test.Step(3);
        Assert.Same(this, Assert.Single(result.Result.PayloadCollection.OrderedPayloads).MainBundle);
    }

    LiveOpsStartUpInformation Start()
    {
        // The bindings come before the collector and the resolver are created, because both get
        // their services from this container. The factory ignores its date and returns the test
        // class.
        var services = scene.Services;
        services.Bind<IAssetBundleManifestProvider>().ToInstance(this);
        services.BindFactory<BundleHelperDateTimeFactory>().ToMethod<DateTime, IAssetBundleHelper>((_, _) => this);
        var collector = services.Instantiator.AddComponent<AssetBundlePayloadCollector>(scene.Scene.Create("Collector"));
        services.Instantiator.Create<LiveOpsResolver>(collector, result);
        return new(collector.PayloadProgress);
    }

    ulong IAssetBundleHelper.BytesAcquired => BytesAcquired;
    /// <summary>
    /// Has a setter, unlike the interface property that forwards to it, so that LoadBundleAsync can
    /// change the count.
    /// </summary>
    ulong BytesAcquired { get; set; }

    IPromise<LiveOpsManifest> IAssetBundleManifestProvider.RetrieveManifest() =>
        new Deferred<LiveOpsManifest>().Resolve(new() { Payloads = [new() { Id = "spring", ByteSize = (long)bundleSize }] });

    IPromise<bool> IAssetBundleHelper.IsBundleAvailable(string name) => new Deferred<bool>().Resolve(name == "spring");
    IPromise<bool> IAssetBundleHelper.IsBundleCached(string name) => new Deferred<bool>().Resolve(isCached);

    IPromise<ILiveOpsAssetBundle> IAssetBundleHelper.LoadBundleAsync(string name)
    {
        // Set before the promise is returned, so the bytes count as acquired while the bundle
        // itself is still pending.
        BytesAcquired = (ulong)(1 * Megabyte);
        return download;
    }

    string ILiveOpsAssetBundle.Name => "spring";
    LiveOpsAssetBundleMeta ILiveOpsAssetBundle.Meta => new(config: null);
    T[] ILiveOpsAssetBundle.LoadAll<T>() => [];
    T? ILiveOpsAssetBundle.Load<T>(string assetName) where T : class => null;
    /// <summary>
    /// Both asynchronous loads throw, so a test fails if the start begins to use them.
    /// </summary>
    AssetAsyncLoadRequest ILiveOpsAssetBundle.LoadAsync<T>(string assetName) => throw new NotSupportedException();
    AssetAsyncLoadRequest ILiveOpsAssetBundle.LoadAllAsync<T>() => throw new NotSupportedException();
    bool ILiveOpsAssetBundle.Contains(string assetName) => false;
    string[] ILiveOpsAssetBundle.GetAllAssetNames() => [];
}
