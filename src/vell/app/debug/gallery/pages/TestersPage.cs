/*
 * Puts buttons in front of the testing components for advertisements, frame rate and price tables.
 * Build creates the widgets, and Opened asks for the player's services. When these arrive, SetUp
 * creates the advertisement services and attaches the click handlers, finding the widgets by the
 * names that Build gave them. The drop-down "Places" is shared: the handlers read its selection
 * when clicked. AdsCleanup ends the services with the page.
 */
using Vell.Game.Ads;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Advertisements of every placement, slow frames, and tables that are written to the log.</summary>
sealed class TestersPage : GalleryPage
{
    public override string Name => "Tester tools";

    public override void Build(TemplateNode page)
    {
        var line = page.Child("Line").At(42, 220, 1041, 110).Text("", TextStyles.Section);
        line.Object.Add<DebugLyricSelector>(lyrics =>
            (lyrics.Text, lyrics.Lyrics) = (line, ["Random line 1 of 3", "Random line 2 of 3", "Random line 3 of 3"]));

        // Has no options yet; SetUp hands the drop-down to the WaterfallAdsTester.
        page.Child("Places").At(42, 370, 1041, 136).DropDown();
        AddButton("Show", 540, KitColor.Amber, "Show the advertisement");
        AddButton("Network", 700, KitColor.Violet, "Request it only from the ad network");
        AddButton("Preload", 860, KitColor.Violet, "Reload all advertisements");

        page.Child("Panel").At(42, 1030, 1041, 152).Panel();
        page.Child("Name").At(92, 1060, 800, 92).Text("Delay every frame", TextStyles.Label, TextAlign.Left);
        var slowFrames = page.Child("Slow").Add<TankFramerate>();
        // Disabled right after it was added, so frames keep their normal speed until the toggle is
        // switched on.
        slowFrames.Enabled = false;
        page.Child("Toggle").At(888, 1060, 156, 92).Toggle().OnChanged += isOn => slowFrames.Enabled = isOn;

        AddButton("Prices", 1220, KitColor.Violet, "Log the prices of alien levels");
        page.Child("Hint").At(42, 1370, 1041, 80).Text("Space logs the experience that heroes need. With --debug, F12 shows the log", TextStyles.Small);
        page.Add<DebugStatsTest>(stats => stats.showLevelReq = true);

        AddButton("Game", 1490, KitColor.Violet, "Show it after 2 s, as the game does");

        // The name is the key by which SetUp finds the button. Until then, a click does nothing.
        void AddButton(string name, float y, KitColor color, string text) => page.Child(name).At(42, y, 1041, 136).Button(color, text, size: 44);
    }

    // Waits for a player, because the advertisement services store what they know about players in the profile.
    public override void Opened(SceneObject page) => page.Scene!.Container.Resolve<GalleryPlayer>().GetServices().Done(player =>
    {
        // The services can arrive after the page was closed, and SetUp would then add components
        // to a destroyed object.
        if (page.IsAlive()) SetUp(page, player);
    });

    static void SetUp(SceneObject page, Container player)
    {
        // Advertisements get their own root object: inside the page's canvas, half of a poster would be off the screen.
        var adsRoot = page.Scene!.Create("Advertisements");
        var services = player.CreateSubContainer(static container => container.Install<AdsInstaller>(), adsRoot.Transform);
        // Added as soon as the services exist, so that from here on the page's end also ends them.
        page.Add<AdsCleanup>(cleanup => (cleanup.Services, cleanup.AdsRoot) = (services, adsRoot));
        var placements = page.Transform.Find("Places")!.Object.Get<DropDown>()!;
        // Created by the container's Instantiator instead of page.Add, so that the component can
        // receive the services bound there.
        var ads = services.Instantiator.AddComponent<WaterfallAdsTester>(page);
        ads.DropDown = placements;
        var network = services.Instantiator.AddComponent<SuperSonicTester>(page);
        OnClicked("Show", ads.TestWaterfallAd);
        OnClicked("Preload", ads.PreloadWaterfallAd);
        OnClicked("Network", () =>
        {
            // The selection is read at the click and not when the handler is attached, so it's the
            // current one. Both values have to be set before the request below, which takes no
            // arguments.
            network.Placement = placements.Options[placements.SelectedIndex].Text;
            network.RewardedVideo = services.Resolve<IAdPlacementProvider>().RewardedAdPlacements.Contains(network.Placement);
            network.TestSuperSonicAd();
        });
        OnClicked("Game", () =>
        {
            // Each click replaces the previous tester with a new one that starts from the
            // beginning. On the first click there is none to destroy.
            page.Get<GRBWaterfallAdsTester>()?.Destroy();
            services.Instantiator.AddComponent<GRBWaterfallAdsTester>(page).Placement = placements.Options[placements.SelectedIndex].Text;
        });
        OnClicked("Prices", () =>
        {
            // Adding the component is all that is needed here to log the prices; no method is
            // called on it.
            services.Instantiator.AddComponent<DebugEconomyScan>(page);
            page.Transform.Find("Hint")!.Object.Get<Label>()!.Text = "Logged. With --debug, F12 shows the log";
        });

        // A name that Build didn't use fails here, when the page is set up, and not later at a
        // click.
        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;
    }

    /// <summary>
    /// Has an effect only after SetUp has attached the handler, so the player's services must have
    /// arrived by then.
    /// </summary>
    public override void Interact(SceneObject page) => page.Transform.Find("Prices")!.Object.Get<Button>()!.Click();

    /// <summary>Ends the advertisement services together with the page.</summary>
    sealed class AdsCleanup : Component
    {
        public Container Services = null!;
        public SceneObject AdsRoot = null!;

        protected override void Destroyed()
        {
            // The services are disposed of while their root object still exists. That object lies
            // outside the page, so it needs its own destruction, unless the scene has already
            // removed it.
            Services.Dispose();
            if (AdsRoot.IsAlive()) AdsRoot.Destroy();
        }
    }
}
