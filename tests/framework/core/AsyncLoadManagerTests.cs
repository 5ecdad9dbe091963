using Kestra.Vantrel;
using Kestra.Vantrel.Util.Lenses;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class AsyncLoadManagerTests : IDisposable
{
    sealed class LoadingScreen : ILoadingScreen
    {
        public readonly BooleanLensManager Lenses = new();
        public bool IsDisplayingLoadScreen { get; set; }
        public bool IsOffscreen => !IsDisplayingLoadScreen;
        public ILens CreateLens() => Lenses.CreateLens();
        public ILens ShowLoadingInformation() => throw new NotSupportedException();
        public void SetLoadingInformation(ILoadingInformation loadingInformation) => throw new NotSupportedException();
        public void RemoveLoadingInformation() => throw new NotSupportedException();
    }

    readonly TestWorld world = new();
    readonly LoadingScreen screen = new();
    readonly AsyncLoadManager loader;

    public AsyncLoadManagerTests()
    {
        Scenes.Register(new("Menu", _ => { }));
        Scenes.Register(new("Map", _ => { }));
        Scenes.Register(new("Broken", _ => throw new FormatException()));
        world.Scene.Container.Bind<ILoadingScreen>().ToInstance(screen);
        loader = world.Scene.Container.Instantiator.Create<AsyncLoadManager>();
        Scenes.SetActive(Scenes.CreateEmpty("Old"));
    }

    SceneManager Scenes => world.World.Scenes;
    bool ScreenIsUp => screen.Lenses.AnyLensesExist();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_scene_change_waits_for_the_loading_screen_and_replaces_only_the_active_scene()
    {
        SceneLoadedInfo? loaded = null;
        loader.OnSceneLoaded += info => loaded = info;

        var change = loader.TryLoadSceneAsync("Map", container => container.Bind<string>().ToInstance("extra"));
        Assert.Equal(
            "Cannot begin async load while another is running!",
            Assert.Throws<InvalidOperationException>(() => loader.TryLoadSceneAsync("Menu")).Message);
        world.Step(3);
        Assert.NotNull(Scenes.Find("Old"));

        screen.IsDisplayingLoadScreen = true;
        world.Step(10);
        Assert.Null(Scenes.Find("Old"));
        Assert.True(world.Scene.IsLoaded);
        Assert.Equal("Map", Scenes.Active!.Name);
        Assert.Equal("extra", Scenes.Active.Container.Resolve<string>());
        Assert.Equal("Map", loaded?.sceneName);
        Assert.False(ScreenIsUp || change.KeepWaiting || !loader.CanBeginAsyncLoad);
    }

    [Theory]
    [InlineData("Menu", "Broken", "Menu", false)]
    [InlineData("Menu", "Unknown", "Menu", false)]
    [InlineData("Broken", "Broken", "Kestra.Vantrel.AsyncLoadManager.EmptyScene", true)]
    public void A_failed_scene_change_restores_the_previous_scene_or_else_raises_OnSceneLost(string previous, string scene, string remaining, bool isLost)
    {
        world.ExpectsErrors = true;
        screen.IsDisplayingLoadScreen = true;
        Scenes.SetActive(Scenes.CreateEmpty(previous));
        bool wasLost = false;
        loader.OnSceneLost += () => wasLost = ScreenIsUp;
        var change = loader.TryLoadSceneAsync(scene);

        world.Step(10);
        Assert.Contains(world.Entries, entry => entry.Type == LogType.Exception);
        Assert.Throws<InvalidOperationException>(() => change.KeepWaiting);
        Assert.Equal((remaining, isLost), (Scenes.Active!.Name, wasLost));
        Assert.False(ScreenIsUp);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    [Fact]
    public void Waiting_for_a_scene_that_cannot_be_loaded_throws()
    {
        world.ExpectsErrors = true;
        var load = loader.TryLoadSceneAdditiveAsync("Broken");
        Assert.True(load.KeepWaiting);
        world.Step(3);
        Assert.Throws<InvalidOperationException>(() => load.KeepWaiting);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    [Fact]
    public void An_additive_load_keeps_the_loader_busy_until_it_is_allowed_to_complete()
    {
        var load = loader.TryLoadSceneAdditiveAsync("Menu", makeActive: true);
        load.AllowLoadCompletion = false;
        world.Step(5);
        Assert.False(loader.CanBeginAsyncLoad || load.IsFinished || ScreenIsUp);

        load.AllowLoadCompletion = true;
        world.Step(2);
        Assert.True(load.IsFinished);
        Assert.Equal("Menu", Scenes.Active!.Name);
        Assert.True(loader.CanBeginAsyncLoad);
    }

    [Fact]
    public void A_loader_disabled_during_a_load_hides_the_loading_screen_and_is_free_afterwards()
    {
        screen.IsDisplayingLoadScreen = true;
        loader.TryLoadSceneAsync("Menu");
        while (Scenes.Find("Kestra.Vantrel.AsyncLoadManager.EmptyScene") == null) world.Step();
        world.Step();
        loader.Object.SetActive(false);
        Assert.False(ScreenIsUp);

        loader.Object.SetActive(true);
        world.Step(3);
        Assert.True(loader.CanBeginAsyncLoad);
    }
}
