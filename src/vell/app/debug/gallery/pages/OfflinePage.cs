using Kestra.Vantrel.Ads;
using Vell.Game.Ads;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Advertisements that only say that they would come, a lock that swallows all touches for a moment, and the way to the testers' menu.</summary>
sealed class OfflinePage : GalleryPage
{
    public override string Name => "Without a network";

    public override void Build(TemplateNode page)
    {
        var places = page.Child("Places").At(42, 260, 1041, 136).DropDown();
        places.Add(AdPlacement.HomeRewardVideo, AdPlacement.StoreRewardVideo, "nowhere");
        page.Add<PlacementChooser>(chooser => chooser.dropDown = places);
        page.Child("Panel").At(42, 430, 1041, 152).Panel();
        page.Child("Name").At(92, 460, 760, 92).Text("Tell of advertisements", TextStyles.Label, TextAlign.Left);
        page.Child("Toggle").At(888, 460, 156, 92).Toggle().IsOn = true;
        page.Child("Ask").At(42, 620, 1041, 136).Button(KitColor.Amber, "Ask for one", size: 44);
        page.Child("Said").At(42, 790, 1041, 160).Paragraph("", TextStyles.Body);

        page.Child("Lock").At(42, 1040, 1041, 136).Button(KitColor.Violet, "Lock the screen for two seconds", size: 44);
        page.Child("Launch").At(42, 1220, 1041, 136).Button(KitColor.Violet, "Choose how the game starts", size: 44);
        var own = page.Child("Own");
        own.Add<ObjectContext>();
        own.Add<InputBlockerInstaller>(installer => (installer.identifier, installer.templateInputBlocker) =
            (Name, page.Resources.Load<SceneObject>("Prefabs/UI/InputBlockingOverlay")));
    }

    public override void Opened(SceneObject page)
    {
        var said = page.Transform.Find("Said")!.Object.Get<Label>()!;
        var services = page.Scene!.Container.CreateSubContainer(static own => own.Bind<IAdmobPlacementMapper>().ToInstance(new AdMobSettings
        {
            AdUnits = [new(AdPlacement.HomeRewardVideo, "home"), new(AdPlacement.StoreRewardVideo, "store")],
        }), page.Transform);
        var ads = services.Instantiator.AddComponent<GeneralOfflineAdService>(page);
        ads.AlertAboutPlacementsDelay = .1f;
        On("Ask", () =>
        {
            ads.AlertAboutPlacements = page.Transform.Find("Toggle")!.Object.Get<Toggle>()!.IsOn;
            ads.LoadInterstitialAd(page.Get<PlacementChooser>()!.Placement)
                .Done(() => said.Text = "An advertisement would come now").Fail(error => said.Text = error!.Message);
        });

        var block = page.Transform.Find("Own")!.Object.Get<ObjectContext>()!.Container!.Resolve<IInputBlockingOverlay>(Name);
        On("Lock", () => ads.StartRoutine(Lock()));
        On("Launch", () => page.Scene!.Create("Way").Add<LoadDebugLaunchSceneImmediately>());
        page.Transform.Find("Launch")!.Object.SetActive(page.World.Scenes.IsRegistered(DebugLaunchScene.Name));

        System.Collections.IEnumerator Lock()
        {
            using var locked = block.RequestBlockInput();
            yield return new WaitRealSeconds(2);
        }

        void On(string name, Action act) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += act;
    }

    public override void Poke(SceneObject page) => page.Transform.Find("Ask")!.Object.Get<Button>()!.Click();
}
