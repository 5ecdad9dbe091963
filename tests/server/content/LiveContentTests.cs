/*
 * Packs a small set of content files into bundles, serves them from a local host and loads them as
 * the game would. The constructor fills the host's folder, from which TestHost then answers and
 * records requests. Each Client is one run of the game: it asks ScheduleMethod for the current
 * bundles, downloads them from the host and caches them in the device's folder, which the clients
 * of a test share. Tests therefore create several clients in a row to imitate restarts, and
 * compare the recorded requests to see what was downloaded again.
 */
using System.IO.Compression;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

/// <summary>Tests the whole path of live content: it is packed, listed, downloaded and loaded.</summary>
public sealed class LiveContentTests : IDisposable
{
    const string Version = "1.7.0";
    /// <summary>
    /// Without a schedule, a bundle has no end: "basics" is still listed on 15 May, when "spring"
    /// is over.
    /// </summary>
    const string LiveConfig = """{ "type": "CVXAssetBundleConfig", "includeState": "Live" }""";
    /// <summary>A schedule for the 14 days from 1 May 2024.</summary>
    const string TwoWeeks =
        """{ "type": "CompositeScheduleRecipeScriptable", "_recipes": [{ "startDate": { "_year": 2024, "_month": 5, "_day": 1 }, "recurrencePattern": "Daily", "patternLengthInUnits": 14 }] }""";

    readonly string hostFolder = Directory.CreateTempSubdirectory("vell-content-").FullName;
    /// <summary>
    /// Outlives the clients of a test, so that a later client finds the complete and partial
    /// downloads of an earlier one.
    /// </summary>
    readonly string deviceFolder = Directory.CreateTempSubdirectory("vell-device-").FullName;
    // Random, so that it can hardly be compressed: downloads are cut after up to 150,000 bytes.
    readonly string longText = new([.. Enumerable.Repeat(new Random(1), 400_000).Select(random => (char)random.Next('a', 'z'))]);
    /// <summary>
    /// Kept so that a test can pack the same files again with a few additions and get the same
    /// "spring" but another "basics".
    /// </summary>
    readonly List<(string, string)> files;
    readonly LiveContent content;
    readonly TestHost host;

    public LiveContentTests()
    {
        // "spring" takes its schedule from "basics" and so depends on it, which is why loading
        // "spring" can also download "basics". "half" depends on the archived "past" in the same
        // way, so neither of them reaches the players.
        files =
        [
            ("LiveOps/Spring/Bundle.json", """{ "type": "CVXAssetBundleConfig", "includeState": "Live", "bundleTags": ["tutorial"], "scheduleRecipe": "LiveOps/Basics/Days" }"""),
            ("LiveOps/Spring/Long.txt", longText),
            ("LiveOps/Spring/Localization/en/strings.xml", "<t><shop><title>Spring</title></shop></t>"),
            ("LiveOps/Spring/Localization/es-MX/strings.xml", "<t><shop><title>Primavera</title></shop></t>"),
            ("LiveOps/Basics/Bundle.json", LiveConfig),
            ("LiveOps/Basics/Days.json", TwoWeeks),
            ("LiveOps/Secret/Bundle.json", """{ "type": "CVXAssetBundleConfig", "includeState": "Test" }"""),
            // Players don't get archived bundles. A bundle that depends on one must not affect the others.
            ("LiveOps/Half/Bundle.json", """{ "type": "CVXAssetBundleConfig", "includeState": "Live", "scheduleRecipe": "LiveOps/Past/Days" }"""),
            ("LiveOps/Past/Bundle.json", """{ "type": "CVXAssetBundleConfig", "includeState": "Archived" }"""),
            ("LiveOps/Past/Days.json", TwoWeeks),
        ];
        // Packing needs a current world, to which it logs. The sandbox is for developers: its host also has bundles in the state "Test", but doesn't list them.
        using (new World()) content = new(new(new TestContent([.. files])), new VellOnlineEndpointCollection(new(new("http://localhost"), "")).SandboxEndpoint, hostFolder);
        host = new(hostFolder);
    }

    public void Dispose()
    {
        // The host is stopped first because it serves files from the folder that is deleted next,
        // and some systems don't delete files that are still open.
        host.Dispose();
        Directory.Delete(hostFolder, recursive: true);
        Directory.Delete(deviceFolder, recursive: true);
    }

    [Fact]
    public void Players_get_the_current_live_content_in_their_language_and_download_it_only_once()
    {
        // The 14 days are 1 to 14 May, so midnight on 15 May is the first moment without "spring".
        var endOfSpring = new DateTime(2024, 5, 15);
        using (var client = new Client(this))
        {
            var info = client.Wait(client.Collector.CollectDownloadInfo());
            Assert.Equal([("basics", false), ("spring", false)], info.ItemsToDownload.Select(item => (item.Name, item.DidFindInCache)));

            var payloads = client.Wait(client.Collector.LoadBundles()).PayloadCollection;
            Assert.Equal(longText, new AssetRetrievalService(payloads).LoadAssetFromWeakReference<TextResource>(new WeakAssetReference("LiveOps/Spring/Long.txt"))?.Text);
            Assert.Equal(endOfSpring, payloads.GetMainBundleWithName("spring")!.Meta.GetNextUnavailableTimeUTC(new(2024, 5, 3)));
            var texts = new GeneralLocalizationXMLParser();
            // Created only for its effect: it passes the strings in the payloads to the parser,
            // which has no texts before.
            _ = new AssetBundleXMLDocProvider(texts, payloads);
            Assert.Equal("Primavera", texts.StringForKey("title", "shop"));
            Assert.True(client.Collector.PayloadProgress.TryGetCurrentValue(out var progress));
            Assert.InRange((double)progress.BytesDownloaded / progress.TotalBytes, .99, 1.01);
        }
        // From here on, the list holds only what the later clients request.
        host.Requests.Clear();

        using var secondClient = new Client(this);
        Assert.True(secondClient.Wait(secondClient.Collector.CollectDownloadInfo()).ItemsToDownload.TrueForAll(item => item.DidFindInCache));
        // The check above would also hold for an empty list, so the count makes sure that both
        // bundles are really there.
        Assert.Equal(2, secondClient.Wait(secondClient.Collector.LoadBundles()).PayloadCollection.OrderedPayloads.Count);
        // Only the list of all bundles is downloaded each time.
        Assert.Equal(["bundles"], host.Requests.Select(request => request.Name));

        // The date reaches both the schedule and the game's own clock, so "spring" is missing
        // although its file is still in the cache.
        using var laterClient = new Client(this) { Now = endOfSpring };
        Assert.Equal(["basics"], laterClient.Wait(laterClient.Collector.LoadBundles()).PayloadCollection.OrderedPayloads.Select(payload => payload.MainBundle.Name));
    }

    [Fact]
    public void An_interrupted_download_resumes_where_it_stopped_even_after_a_restart()
    {
        // A download is retried as long as the last attempt has received data, so the second interruption ends it.
        host.BytesUntilCut.Enqueue(100_000);
        // The first attempt gets 100,000 bytes. The retry starts there and gets none, so the
        // client gives up with the partial file left on the device.
        host.BytesUntilCut.Enqueue(0);
        using (var client = new Client(this))
            Assert.StartsWith("Failed downloading bundle spring: Download at", client.WaitForError(client.Helper.LoadBundleAsync("spring")).Message);

        host.BytesUntilCut.Enqueue(50_000);
        using var nextClient = new Client(this);
        Assert.Equal(longText, nextClient.Wait(nextClient.Helper.LoadBundleAsync("spring")).Load<TextResource>("long")!.Text);
        // The first client asks from 0 and 100,000. The second one resumes at 100,000, is cut
        // after 50,000 bytes and goes on from 150,000 to the end, as no further cut is queued.
        Assert.Equal([0, 100_000, 100_000, 150_000], GetRequestedPositions("spring"));
    }

    [Fact]
    public void Corrupt_bundles_are_refused_and_downloaded_again()
    {
        host.CorruptsBundle = true;
        using (var client = new Client(this))
        {
            Assert.Contains("the content is damaged", client.WaitForError(client.Helper.LoadBundleAsync("spring")).Message);
            // A damaged bundle must not become part of the game's resources, even though its
            // download was complete.
            Assert.DoesNotContain(client.World.Resources.Bundles, bundle => bundle.Name == "spring");
        }
        host.CorruptsBundle = false;
        using (var client = new Client(this)) client.Wait(client.Helper.LoadBundleAsync("spring"));

        // A bundle that was corrupted on the device is downloaded again, too.
        string cachedFile = Assert.Single(Directory.GetFiles(Path.Combine(deviceFolder, "bundles", "spring")));
        File.WriteAllText(cachedFile, "damaged");
        using var lastClient = new Client(this);
        Assert.Equal("spring", lastClient.Wait(lastClient.Helper.LoadBundleAsync("spring")).Name);
        // The three downloads are the damaged one, its replacement and the one after the cached
        // file was overwritten. Each starts at 0, because resuming would keep damaged bytes.
        Assert.Equal([0, 0, 0], GetRequestedPositions("spring"));
    }

    [Theory]
    // Null for a list whose archive is corrupted.
    [InlineData(null, "No instance of AssetBundleManifest")]
    [InlineData("""[{ "name": "spring", "hash": "0123456789abcdef0123456789abcdef", "dependencies": [null] }]""", "Could not locate asset bundle")]
    public void A_corrupt_list_of_bundles_causes_an_error_instead_of_an_endless_wait(string? list, string expectedError)
    {
        string file = Assert.Single(Directory.GetFiles(hostFolder, "bundles", SearchOption.AllDirectories));
        // The archive must have at least 110 bytes, since bytes 70 to 109 are cleared below.
        byte[] corruptArchive = File.ReadAllBytes(file);
        // Clears some of the compressed data behind the header of the archive.
        corruptArchive.AsSpan(70, 40).Clear();
        File.WriteAllBytes(file, list == null ? corruptArchive : Zip("AssetBundleManifest.json", list));

        using var client = new Client(this);
        // An endless wait would fail in Settle, and a list that is accepted in spite of its damage
        // would make WaitForError throw.
        Assert.StartsWith(expectedError, client.WaitForError(client.Collector.LoadBundles()).Message);
    }

    [Fact]
    public void Two_running_games_can_download_the_same_bundle_at_the_same_time()
    {
        var cache = new BundleCache(deviceFolder);
        byte[] content = [1, 2, 3];
        var hash = BundleHash.Of(content);
        string[] partialFiles;
        // Both files are open at once, as in two running games, so they need different names. They
        // are closed again before Store takes them over.
        using (FileStream first = cache.OpenPart("spring", hash), second = cache.OpenPart("spring", hash)) partialFiles = [first.Name, second.Name];

        foreach (string partialFile in partialFiles)
        {
            cache.Store(partialFile, content, "spring", hash);
            Assert.Equal(content, cache.TryRead("spring", hash));
        }
        // The second Store finds the bundle already there and must still succeed. A single
        // remaining file means that neither partial file is left behind.
        Assert.Single(Directory.GetFiles(Path.Combine(deviceFolder, "spring")));
    }

    [Fact]
    public void A_bundle_that_came_with_the_game_in_the_same_version_is_not_downloaded()
    {
        // The added text changes the content of "basics" and thus its version, while "spring"
        // stays the same as on the host.
        var builtIn = new Resources(new TestContent([.. files, ("LiveOps/Old/Bundle.json", LiveConfig), ("LiveOps/Basics/New.txt", "changed")]));
        using (new World())
            new AssetBundlePacker(builtIn).Pack(new ContentAssetBundleCollector(builtIn).CollectAllAssetBundlesInProject().AssetBundles,
                Path.Combine(deviceFolder, "AssetBundles"), "AssetBundles");

        // The packer wrote to the subfolder "AssetBundles" of this folder, the name that Install
        // binds as BuiltInContentSubfolder. The two must match for the built-in bundles to be
        // found.
        using var client = new Client(this) { BuiltIn = new ContentFolder(deviceFolder) };
        // "old" exists only in the game, "none" exists nowhere, and the host has another version of "basics".
        foreach (var (name, isCached) in new[] { ("spring", true), ("old", true), ("basics", false), ("secret", true), ("none", false) })
            Assert.Equal(isCached, client.Wait(client.Helper.IsBundleCached(name)));
        Assert.False(client.Wait(client.Helper.IsBundleAvailable("none")));
        client.Wait(client.Helper.LoadBundleAsync("old"));
        // "spring" depends on "basics", which is downloaded.
        client.Wait(client.Helper.LoadBundleAsync("spring"));
        // "spring" and "old" are missing here because they came with the game. The list is
        // requested once for all the calls above.
        Assert.Equal(["bundles", "basics"], host.Requests.Select(request => request.Name));
        // This file is only in the built-in "basics", so its absence shows that the host's version
        // was loaded.
        Assert.False(client.World.Resources.HasFile("LiveOps/Basics/New.txt"));
    }

    [Theory]
    // The list of all bundles already has this name.
    [InlineData("Bundles", 14, "must have another name")]
    [InlineData("Gifts", 10_000_000, "goes on beyond the year 9999")]
    [InlineData("Summer.2", 14, "must have different names")]
    public void Packing_a_bundle_that_players_could_not_load_throws(string name, int days, string expectedError)
    {
        using var world = new World();
        // Each row breaks one rule. "Bundles" differs only in case from the list's name, which is
        // passed to Pack below. Ten million days are more than 27,000 years. "Summer.2" ends up
        // with the same bundle name as "Summer.1".
        var resources = new Resources(new TestContent(("LiveOps/Summer.1/Bundle.json", LiveConfig),
            ($"LiveOps/{name}/Bundle.json", $$"""{ "type": "CVXAssetBundleConfig", "includeState": "Live", "scheduleRecipe": "LiveOps/{{name}}/Days" }"""),
            ($"LiveOps/{name}/Days.json", $$"""{ "type": "CompositeScheduleRecipeScriptable", "_recipes": [{ "recurrencePattern": "Daily", "patternLengthInUnits": {{days}} }] }""")));
        var bundles = new ContentAssetBundleCollector(resources).CollectAllAssetBundlesInProject().AssetBundles;

        // The bundles are collected outside the check, so the error has to come from Pack.
        Assert.Contains(expectedError, Assert.Throws<AuthoringException>(() => new AssetBundlePacker(resources).Pack(bundles, deviceFolder, "bundles")).Message);
    }

    [Theory]
    [InlineData("http://content.example/", "The server's address must begin with https, unless it is on this machine")]
    [InlineData("file:///", "The server's address must begin with https, unless it is on this machine")]
    // Null for the test's own host, without the header by which it recognises the game.
    [InlineData(null, "403")]
    public void Live_content_is_only_loaded_over_safe_connections_and_only_served_to_the_game(string? address, string expectedError)
    {
        // A foreign address is combined with the header, and the host's own address goes without
        // it, so each row has a single reason to fail.
        using var client = new Client(this) { Address = address ?? host.Address, SendsGameHeader = address != null };
        Assert.Contains(expectedError, client.WaitForError(client.Helper.IsBundleAvailable("spring")).Message);
    }

    static byte[] Zip(string name, string text)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
        using (var file = new StreamWriter(archive.CreateEntry(name).Open())) file.Write(text);
        // The archive has to be disposed before this line, because it writes its directory of
        // entries only then. A MemoryStream still returns its bytes after it was closed.
        return stream.ToArray();
    }

    /// <summary>Returns the position from which each request for the bundle asked for data.</summary>
    long[] GetRequestedPositions(string name) => [.. host.Requests.Where(request => request.Name == name).Select(request => request.From)];

    /// <summary>Returns the list of current bundles without a request to a server.</summary>
    sealed class ScheduleMethod(LiveContent content, DateTime now) : RemoteMethodBase("schedule")
    {
        /// <summary>
        /// Answers from memory, so the schedule doesn't show up among the host's requests.
        /// </summary>
        protected override Task<RemoteMethodResponse> Send(string payload) =>
            Task.FromResult<RemoteMethodResponse>(new() { ResultString = content.GetManifestJson(now) });
    }

    sealed class ClientSettings(DateTime now) : ITimeOverride, IAssetBundleVersionContainerProvider
    {
        /// <summary>
        /// Must be the date that ScheduleMethod uses, or the game would judge by another day than
        /// the one the list was made for.
        /// </summary>
        public DateTime? DateTimeUTCOverride => now;
        public string AssetBundleVersionContainer => Version;
    }

    /// <summary>A run of the game in Spanish, on a device that keeps the files of earlier runs.</summary>
    sealed class Client(LiveContentTests test) : IDisposable
    {
        readonly TestWorld world = new() { ExpectsErrors = true };
        bool isInstalled;

        public DateTime Now { get; init; } = new(2024, 5, 3);
        public string Address { get; init; } = test.host.Address;

        /// <summary>Whether requests contain the header by which the host recognises the game.</summary>
        public bool SendsGameHeader { get; init; } = true;

        /// <summary>The content that comes with the game.</summary>
        public ContentSource BuiltIn { get; init; } = new TestContent();

        public World World => world.World;
        public AssetBundlePayloadCollector Collector => Container.Resolve<AssetBundlePayloadCollector>();
        /// <summary>
        /// Created at the first use and then kept, since Now is only set after the constructor has
        /// run.
        /// </summary>
        public IAssetBundleHelper Helper => field ??= Container.Resolve<BundleHelperDateTimeFactory>().Create(Now);

        /// <summary>
        /// Installs the services at the first access instead of in the constructor, because the
        /// init properties get a test's values only after the constructor. Set earlier, the
        /// services would use the default address and date.
        /// </summary>
        Container Container
        {
            get
            {
                // Passes the world's container directly: as the flag isn't set yet, using this
                // property within Install would call Install again without end.
                if (!isInstalled) Install(World.Container);
                isInstalled = true;
                return World.Container;
            }
        }

        void Install(Container container)
        {
            World.Device = new(test.deviceFolder);
            World.Resources = new(BuiltIn);
            container.Install<FlumewayBuildServicesInstaller>();
            // Selects the "es-MX" strings, so a test can tell them from the English ones.
            container.Bind<LocalizationLanguageProvider>().ToInstance(new(new VellLanguageMapper(), new LanguageServiceHardcoded("es-MX")));
            container.Bind<ITimeOverride, IAssetBundleVersionContainerProvider>().ToInstance(new ClientSettings(Now));
            container.Bind<BuiltInContentSubfolder>().ToInstance(new("AssetBundles"));
            container.Bind<IRemoteMethod>().ToInstance(new ScheduleMethod(test.content, Now));
            container.Bind<IAssetBundleManifestProvider>().To<RemoteMethodAssetBundleManifestProvider>().ToNewComponentOnNewObject().Single();
            var gameHeader = new Dictionary<string, string> { [ContentHostMarker.HeaderName] = ContentHostMarker.HeaderValue };
            StandardPayloadCollectorInstaller.Install(container, new(AssetBundleSource.Online, AssetBundleSource.Online, Address, SendsGameHeader ? gameHeader : null));
        }

        public T Wait<T>(IPromise<T> promise)
        {
            Settle(promise);
            // Wraps the promise's error as the inner exception, which keeps its own stack trace
            // for the test's report.
            return promise.IsResolved() ? promise.Result : throw new InvalidOperationException("It failed", promise.Error);
        }

        public Exception WaitForError(IPromise promise)
        {
            Settle(promise);
            // A promise that succeeds has no error, so a test that expects one fails here instead
            // of going on with null.
            return promise.Error ?? throw new InvalidOperationException("It did not fail");
        }

        /// <summary>Runs frames until the promise is settled. Fails after about 20 seconds.</summary>
        void Settle(IPromise promise)
        {
            for (int i = 0; promise.IsPending() && i < 20_000; i++)
            {
                world.Step();
                // Leaves other threads and the host time to work. Without the pause, the 20,000
                // frames could be over before a download has finished.
                Thread.Sleep(1);
            }
            Assert.False(promise.IsPending(), "It never ends");
        }

        /// <summary>
        /// Leaves the device's folder alone, as the next client relies on its files. The test class
        /// deletes it at the end.
        /// </summary>
        public void Dispose() => world.Dispose();
    }
}
