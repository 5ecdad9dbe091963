/*
 * Lets a tester request simulated advertisements and see the answer as text, block touches for a
 * moment, or go to the launch menu. Build creates the controls and an object with its own context
 * for the input blocker. Opened creates the advertisement service in a sub-container and connects
 * the buttons to it. The names of the children link the two methods.
 */
using Kestra.Vantrel.Ads;
using Vell.Game.Ads;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Simulated advertisements, a lock that blocks all touches for two seconds, and a button that opens the testers' launch menu.</summary>
sealed class OfflinePage : GalleryPage
{
    public override string Name => "Simulated advertisements";

    public override void Build(TemplateNode page)
    {
        var placements = page.Child("Places").At(42, 260, 1041, 136).DropDown();
        // No advertisement belongs to the last placement.
        placements.Add(AdPlacement.HomeRewardVideo, AdPlacement.StoreRewardVideo, "unknown_placement");
        page.Add<PlacementChooser>(chooser => chooser.dropDown = placements);
        page.Child("Panel").At(42, 430, 1041, 152).Panel();
        page.Child("Name").At(92, 460, 760, 92).Text("Accept requests", TextStyles.Label, TextAlign.Left);
        page.Child("Toggle").At(888, 460, 156, 92).Toggle().IsOn = true;
        page.Child("Ask").At(42, 620, 1041, 136).Button(KitColor.Amber, "Request an advertisement", size: 44);
        page.Child("Said").At(42, 790, 1041, 160).Paragraph("", TextStyles.Body);

        page.Child("Lock").At(42, 1040, 1041, 136).Button(KitColor.Violet, "Block all touches for 2 seconds", size: 44);
        page.Child("Launch").At(42, 1220, 1041, 136).Button(KitColor.Violet, "Open the launch menu", size: 44);
        // Gets its own context, where the installer registers the overlay under the page's Name.
        // Opened has to resolve it with the same identifier.
        var blocker = page.Child("Own");
        blocker.Add<ObjectContext>();
        blocker.Add<InputBlockerInstaller>(installer => (installer.identifier, installer.templateInputBlocker) =
            (Name, page.Resources.Load<SceneObject>("Prefabs/UI/InputBlockingOverlay")));
    }

    public override void Opened(SceneObject page)
    {
        var status = page.Transform.Find("Said")!.Object.Get<Label>()!;
        // Maps only two placements to advertisement units, so "unknown_placement" from the list
        // has none.
        var services = page.Scene!.Container.CreateSubContainer(static container => container.Bind<IAdmobPlacementMapper>().ToInstance(new AdMobSettings
        {
            AdUnits = [new(AdPlacement.HomeRewardVideo, "home"), new(AdPlacement.StoreRewardVideo, "store")],
        }), page.Transform);
        // Created through the sub-container's instantiator, so that the service is given the
        // placement mapper bound above.
        var ads = services.Instantiator.AddComponent<GeneralOfflineAdService>(page);
        ads.AlertAboutPlacementsDelay = .1f;
        OnClicked("Ask", () =>
        {
            // While the toggle is off, all requests are rejected.
            ads.AlertAboutPlacements = page.Transform.Find("Toggle")!.Object.Get<Toggle>()!.IsOn;
            // The placement is read at the click, so the latest choice in the list counts. Either
            // outcome replaces the text in "Said".
            ads.LoadInterstitialAd(page.Get<PlacementChooser>()!.Placement)
                .Done(() => status.Text = "Accepted: an advertisement would be shown now").Fail(error => status.Text = error!.Message);
        });

        var overlay = page.Transform.Find("Own")!.Object.Get<ObjectContext>()!.Container!.Resolve<IInputBlockingOverlay>(Name);
        // The routine needs a component to run on, and ads serves for that. It has no other part
        // in the lock.
        OnClicked("Lock", () => ads.StartRoutine(BlockInputBriefly()));
        OnClicked("Launch", () => page.Scene!.Create("Way").Add<LoadDebugLaunchSceneImmediately>());
        // Hides the button where the launch scene isn't registered, since it would have nowhere to
        // lead.
        page.Transform.Find("Launch")!.Object.SetActive(page.World.Scenes.IsRegistered(DebugLaunchScene.Name));

        System.Collections.IEnumerator BlockInputBriefly()
        {
            // The lock lasts as long as the routine is in this scope: it is taken before the wait
            // and released when the routine ends after two real seconds.
            using var inputLock = overlay.RequestBlockInput();
            yield return new WaitRealSeconds(2);
        }

        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Ask")!.Object.Get<Button>()!.Click();
}
