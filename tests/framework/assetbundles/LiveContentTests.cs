/*
 * Checks how assets are found by weak reference, language, schedule and priority in the built-in
 * resources and in two bundles held in memory. The constructor sets the world's resources and
 * builds the payload collection and the retrieval service on top of them. xUnit creates a new
 * instance for each test case, so no state passes from one case to the next. Load wraps a list of
 * files as a bundle, and Note writes the JSON of the TestNote assets that the priority test sorts.
 */
using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Tests.AssetBundles;

/// <summary>
/// Loads assets from the resources and from two bundles of live content, one of them with a Spanish localisation. A weak reference is the path of an
/// asset that is loaded only when it is needed.
/// </summary>
public sealed class LiveContentTests : IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly LiveOpsPayloadCollection payloads;
    readonly AssetRetrievalService service;

    /// <summary>
    /// The resources must be replaced before the payloads are built, because Load hands
    /// test.World.Resources to each bundle.
    /// </summary>
    public LiveContentTests()
    {
        // Note "a" is in the file "b" and the other way round, to tell an order by ID from one by path.
        test.World.Resources = new(new TestContent(("Heroes/Hero.txt", "hero"), ("Heroes/Bad.json", "{"), ("Notes/a.json", Note("b", 1)), ("Notes/b.json", Note("a", 1))));
        // Spring has only a main bundle, summer has a main and a localisation bundle.
        // "Spring/Sub/Card.txt" stands before "Spring/Card.txt" to tell a lookup by full path from
        // one by file name alone.
        payloads = new([
            new(Load("spring", ("Spring/Banner.txt", "any"), ("Spring/Sub/Card.txt", "inner"), ("Spring/Card.txt", "outer"),
                ("Spring/Bundle.json", """{ "type": "TestBundleConfig", "tags": ["Tutorial"], "scheduleRecipe": "LiveOps/Spring/Days" }"""),
                ("Spring/Days.json", """
                    {
                      "type": "CompositeScheduleRecipeScriptable",
                      "_recipes": [{ "startDate": { "_year": 2024, "_month": 5, "_day": 1 }, "recurrencePattern": "Daily", "patternLengthInUnits": 14 }]
                    }
                    """),
                ("Spring/Note.json", Note("c", 5)))),
            new(Load("summer", ("Summer/Banner.txt", "any")), Load("summer_localization.es-mx", ("Summer/Localization/es-MX/Banner.txt", "hola"))),
        ]);
        service = new(payloads);
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Each path is loaded synchronously and then asynchronously, and both ways must give the same
    /// text. A null text stands for a path without an asset.
    /// </summary>
    [Theory]
    [InlineData("Resources/Heroes/Hero.txt", "hero")]
    [InlineData("Assets/Art/Resources/Heroes/Hero", "hero")]
    [InlineData("MyResources/Resources/Heroes/Hero.txt", null)] // only the first "Resources/" counts, and here it is part of another name
    [InlineData("LiveOps/Spring/Banner.txt", "any")]
    [InlineData("LiveOps/Spring/Card", "outer")]
    [InlineData("LiveOps/Spring/Sub/Card.txt", "inner")]
    [InlineData("LiveOps/Summer/Localization/en/Banner.txt", "hola")] // the loaded localisation is the Spanish one
    [InlineData("LiveOps/Spring/Localization/en/Poster.txt", null)]
    [InlineData("LiveOps/Autumn/Banner.txt", null)]
    [InlineData("", null)]
    public void A_weak_reference_loads_its_asset_in_the_language_of_the_loaded_localisation(string path, string? text)
    {
        var reference = new WeakAssetReference(path);
        Assert.Equal(text, service.LoadAssetFromWeakReference<TextResource>(reference)?.Text);
        // Works in both directions: a failed load must log an error and a successful one must not.
        // It runs before the asynchronous request, so only the synchronous load can have caused
        // the entry.
        Assert.Equal(text == null, test.Entries.Exists(entry => entry.Type == LogType.Error));

        // Asynchronously, the asset is loaded in the next frame. IsDone() returns a promise.
        var request = service.LoadAssetFromWeakReferenceAsync<TextResource>(reference);
        // The request may be null if there is no asset. The promise is then null too, and the
        // checks below compare null with null; a case that expects a text would still fail.
        var promise = request?.IsDone();
        Assert.NotEqual(true, promise?.IsResolved());
        test.Step();
        Assert.Same(promise, request?.IsDone());
        Assert.Equal(text, (promise?.Result.Asset as TextResource)?.Text);
    }

    /// <summary>
    /// "Heroes/Bad.json" holds a single brace, so the file is found but cannot be parsed. One entry
    /// is expected from each way of loading, hence 2.
    /// </summary>
    [Fact]
    public void A_corrupt_asset_is_logged_whether_it_is_loaded_synchronously_or_asynchronously()
    {
        var reference = new WeakAssetReference("Resources/Heroes/Bad.json");
        Assert.Null(service.LoadAssetFromWeakReference<TestNote>(reference));
        service.LoadAssetFromWeakReferenceAsync<TestNote>(reference);
        test.Step();

        Assert.Equal(2, test.Entries.Count(entry => entry.Text.StartsWith("Cannot load 'Heroes/Bad'")));
    }

    /// <summary>
    /// If there are several such folders, the last one counts, in upper or lower case: in the
    /// second case "it" is removed and "en" stays. A file directly in "Localization" has no
    /// language.
    /// </summary>
    [Theory]
    [InlineData("Live/Localization/en/Banner.png", "en", "Live/Localization/Banner.png")]
    [InlineData("a/Localization/en/LOCALIZATION/it/b", "it", "a/Localization/en/LOCALIZATION/b")]
    [InlineData("Live/Localization/Banner.png", null, "Live/Localization/Banner.png")]
    [InlineData("Live/Banner.png", null, "Live/Banner.png")]
    public void The_folder_below_Localization_names_the_language_of_an_asset(string path, string? languageCode, string pathWithoutLanguage)
    {
        Assert.Equal(languageCode, AssetBundlePathHelper.ExtractLanguageCodeFromAssetPath(path));
        // The out value matters even when the method returns false: it is then the unchanged path.
        Assert.Equal(languageCode != null, AssetBundlePathHelper.TryStripLocaleCodeFromAssetPath(path, out string result));
        Assert.Equal(pathWithoutLanguage, result);
    }

    [Fact]
    public void A_bundle_is_available_on_the_days_of_its_schedule_or_always_without_one()
    {
        var spring = payloads.GetMainBundleWithName("spring")!.Meta;
        var summer = payloads.GetMainBundleWithName("summer")!.Meta;

        // The schedule covers the 14 days from 1 May.
        Assert.True(spring.IsAvailableAtTime(new(2024, 5, 14)));
        // The end is exclusive. Midnight on 15 May is the first moment outside the schedule, so it
        // is also the next unavailable time seen from 10 May, 08:00.
        Assert.False(spring.IsAvailableAtTime(new(2024, 5, 15)));
        Assert.Equal(new DateTime(2024, 5, 15), spring.GetNextUnavailableTimeUTC(new(2024, 5, 10, 8, 0, 0)));
        // The bundle's tag is written "Tutorial", so the search must ignore case.
        Assert.True(spring.ContainsBundleTag("tutorial"));

        // Summer has no Bundle.json and therefore neither schedule nor tags.
        Assert.True(summer.IsAlwaysAvailable);
        Assert.Null(summer.GetNextUnavailableTimeUTC(default));
        Assert.Empty(summer.BundleTags);
    }

    /// <summary>
    /// "c" leads with priority 5, while "a" and "b" tie at 1. The folder limits only the resources:
    /// "c" is found although it lies in "Spring/Note.json".
    /// </summary>
    [Fact]
    public void Assets_from_resources_and_bundles_are_returned_by_descending_priority_and_then_by_ID() => Assert.Equal(["c", "a", "b"],
        LiveOpsPayloadUtility.LoadFromResourcesAndBundlesPrioritized<TestNote>("Notes", payloads).Select(note => note.Identifier));

    /// <summary>
    /// With two dollar signs, single braces are plain JSON and double ones insert a value. The ID
    /// is not escaped, so it must not contain quotes or backslashes.
    /// </summary>
    static string Note(string id, int priority) => $$"""{ "type": "TestNote", "id": "{{id}}", "priority": {{priority}} }""";

    /// <summary>
    /// "LiveOps" is the prefix of the bundles' assets in weak references: the file
    /// "Spring/Card.txt" is found at "LiveOps/Spring/Card".
    /// </summary>
    LiveOpsAssetBundle Load(string name, params (string, string)[] files) =>
        new(new AssetBundle(name, new TestContent(files), test.World.Resources, "LiveOps"));

    /// <summary>
    /// The public fields carry the names of the JSON keys; the properties pass them on to the code
    /// that sorts by priority and ID.
    /// </summary>
    [LiveContent]
    public sealed class TestNote : Asset, IPrioritizedBundledData
    {
        public string id = "";
        public int priority;
        public string Identifier => id;
        public int Priority => priority;
    }

    /// <summary>
    /// Is created from "Spring/Bundle.json". Only the tags are declared here; the "scheduleRecipe"
    /// of that file belongs to the base class.
    /// </summary>
    public sealed class TestBundleConfig : AssetBundleConfig
    {
        public string[] tags = [];
        public override string[] BundleTags => tags;
        public override HashSet<string> BundleDescriptors => [];
        public override int NumDescriptors => 0;
        public override bool HasDescriptor(string descriptor) => false;
        public override string VisualizedNameOverride => "";
    }
}
