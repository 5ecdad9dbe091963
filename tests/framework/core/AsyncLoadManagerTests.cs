/*
 * Checks how the scene loader replaces a scene behind a loading screen, adds scenes to the present
 * ones and recovers from failures. The constructor registers two scenes that load and one that
 * throws, binds the fake loading screen before it creates the loader, and makes "Old" the active
 * scene. A load advances as the test steps the world. The tests then look at the scenes, at
 * whether the loader is free again and at whether a lens still requests the screen.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Lenses;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class AsyncLoadManagerTests : IDisposable
{
    /// <summary>Is requested by creating a lens, and released by finishing it. The test decides when it really covers the screen.</summary>
    sealed class LoadingScreen : ILoadingScreen
    {
        public readonly BooleanLensManager Lenses = new();
        /// <summary>
        /// Is false at first and independent of the lenses, so a test can request the screen and
        /// leave the loader waiting for it.
        /// </summary>
        public bool IsDisplayingLoadScreen { get; set; }
        public bool IsOffscreen => !IsDisplayingLoadScreen;
        public ILens CreateLens() => Lenses.CreateLens();
        public ILens ShowLoadingInformation() => throw new NotSupportedException();
        public void SetLoadingInformation(ILoadingInformation loadingInformation) => throw new NotSupportedException();
        public void RemoveLoadingInformation() => throw new NotSupportedException();
    }

    /// <summary>The scene that is active while the old scene is gone and the new one isn't there yet.</summary>
    const string EmptyScene = "Kestra.Vantrel.AsyncLoadManager.EmptyScene";

    readonly TestWorld test = new();
    readonly LoadingScreen screen = new();
    readonly AsyncLoadManager loader;

    public AsyncLoadManagerTests()
    {
        Scenes.Register(new("Menu", _ => { }));
        Scenes.Register(new("Map", _ => { }));
        Scenes.Register(new("Broken", _ => throw new FormatException()));
        test.Scene.Container.Bind<ILoadingScreen>().ToInstance(screen);
        loader = test.Scene.Container.Instantiator.Create<AsyncLoadManager>();
        // "Old" is the scene to be replaced. The test's own scene, whose container holds the
        // loader's bindings, is then not the active one and must survive.
        Scenes.SetActive(Scenes.CreateEmpty("Old"));
    }

    SceneManager Scenes => test.World.Scenes;
    bool IsScreenRequested => screen.Lenses.AnyLensesExist();

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_scene_change_waits_for_the_loading_screen_and_replaces_only_the_active_scene()
    {
        SceneLoadedInfo? loaded = null;
        loader.OnSceneLoaded += info => loaded = info;

        // The callback adds a binding to the container of the new scene, which is resolved from
        // there at the end.
        var change = loader.TryLoadSceneAsync("Map", container => container.Bind<string>().ToInstance("extra"));
        Assert.Equal(
            "Cannot begin async load while another is running!",
            Assert.Throws<InvalidOperationException>(() => loader.TryLoadSceneAsync("Menu")).Message);
        // The screen is requested but doesn't cover anything yet, so the old scene must still be
        // there after several frames.
        test.Step(3);
        Assert.NotNull(Scenes.Find("Old"));

        screen.IsDisplayingLoadScreen = true;
        test.Step(10);
        Assert.Null(Scenes.Find("Old"));
        Assert.True(test.Scene.IsLoaded);
        Assert.Equal("Map", Scenes.Active!.Name);
        Assert.Equal("extra", Scenes.Active.Container.Resolve<string>());
        Assert.Equal("Map", loaded?.sceneName);
        Assert.False(IsScreenRequested);
        Assert.False(change.KeepWaiting);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    /// <summary>
    /// "Broken" throws while it loads and "Unknown" is not registered; in both cases the loader
    /// goes back to "Menu". In the last case the previous scene is "Broken" too, so the way back
    /// fails as well and only the empty scene remains.
    /// </summary>
    [Theory]
    [InlineData("Menu", "Broken", "Menu", false)]
    [InlineData("Menu", "Unknown", "Menu", false)]
    [InlineData("Broken", "Broken", EmptyScene, true)]
    public void A_failed_scene_change_restores_the_previous_scene_or_else_raises_OnSceneLost(
        string previousScene, string newScene, string remainingScene, bool isLost)
    {
        test.ExpectsErrors = true;
        screen.IsDisplayingLoadScreen = true;
        // This scene is empty and only shares its name with a registered one. The registered
        // content is needed when the loader returns to it, which is where "Broken" fails.
        Scenes.SetActive(Scenes.CreateEmpty(previousScene));
        bool wasLostBehindLoadingScreen = false;
        // Notes whether the screen is still requested while the event is raised, so a handler can
        // act before the screen goes away. The value stays false if there is no event.
        loader.OnSceneLost += () => wasLostBehindLoadingScreen = IsScreenRequested;
        var change = loader.TryLoadSceneAsync(newScene);

        test.Step(10);
        Assert.Contains(test.Entries, entry => entry.Type == LogType.Exception);
        // Whoever waits for the change gets an exception and doesn't carry on as if the scene had
        // loaded.
        Assert.Throws<InvalidOperationException>(() => change.KeepWaiting);
        Assert.Equal((remainingScene, isLost), (Scenes.Active!.Name, wasLostBehindLoadingScreen));
        Assert.False(IsScreenRequested);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    [Fact]
    public void Waiting_for_a_scene_that_cannot_be_loaded_throws()
    {
        test.ExpectsErrors = true;
        var load = loader.TryLoadSceneAdditiveAsync("Broken");
        Assert.True(load.KeepWaiting);
        test.Step(3);
        Assert.Throws<InvalidOperationException>(() => load.KeepWaiting);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    /// <summary>
    /// Without permission, the load stays unfinished however many frames pass, and blocks other
    /// loads. Adding a scene doesn't request the loading screen.
    /// </summary>
    [Fact]
    public void An_additive_load_keeps_the_loader_busy_until_it_is_allowed_to_complete()
    {
        var load = loader.TryLoadSceneAdditiveAsync("Menu", makeActive: true);
        load.AllowLoadCompletion = false;
        test.Step(5);
        Assert.False(loader.CanBeginAsyncLoad);
        Assert.False(load.IsFinished);
        Assert.False(IsScreenRequested);

        load.AllowLoadCompletion = true;
        test.Step(2);
        Assert.True(load.IsFinished);
        Assert.Equal("Menu", Scenes.Active!.Name);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    [Fact]
    public void A_loader_disabled_during_a_load_hides_the_loading_screen_and_is_free_afterwards()
    {
        screen.IsDisplayingLoadScreen = true;
        loader.TryLoadSceneAsync("Menu");
        while (Scenes.Find(EmptyScene) == null) test.Step();
        // The old scene has just given way to the empty one. One more frame lets the change go on,
        // so the loader is disabled in the middle of it.
        test.Step();
        loader.Object.SetActive(false);
        // The lens must be released by the disabling itself, without a further frame, or the
        // screen could stay up for good.
        Assert.False(IsScreenRequested);

        loader.Object.SetActive(true);
        test.Step(3);
        Assert.True(loader.CanBeginAsyncLoad);
    }
}
