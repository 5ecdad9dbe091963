using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>What is announced over the menu.</summary>
sealed class BannersPage : GalleryPage
{
    static readonly string[] announcements = ["frost_crown", "crystal_weekend"];

    public override string Name => "Banners";
    public override float PokeTime => 1;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < announcements.Length; i++)
            page.Child(announcements[i]).At(162, 700 + i * 220, 800, 150).Button(KitColor.Violet, Words.Shop($"banner_{announcements[i]}_title"));
    }

    public override void Opened(SceneObject page)
    {
        foreach (string name in announcements)
            page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => Announce(page.Scene!.Container, name, page.Transform).Show();
    }

    public override void Poke(SceneObject page) => page.Transform.Find(announcements[0])!.Object.Get<Button>()!.Click();

    internal static LiveOpsBanner Announce(Container services, string name, Transform? parent = null) => services.Instantiator.CopyWithContext<LiveOpsBanner>(
        World.Current.Resources.Load<SceneObject>(AnnouncementTemplate.Path), parent, own =>
        {
            own.Bind<ExpiryTime>().ToInstance(new(services.Resolve<ITimeService>().CurrentGlobalUTCDateTime.AddHours(36)));
            own.Bind<GRBLiveOpsAnnouncementLink>().ToInstance(new());
            own.Install<FancyAnnouncementContentInstaller>(new FancyAnnouncementPlacements(),
                new[] { "title", "text", "next" }.Select(id => Text(id, $"banner_{name}_{id}")).Append(Text("button", "banner_button_go")).ToList(),
                new List<AnnouncementImagePlacement> { new("image", new("Resources/kit/banners/" + name), Color.White) },
                new List<AnnouncementRewardPlacement>());
        });

    static AnnouncementTextPlacement Text(string id, string key) => new() { PlacementId = id, LocalizationPair = new(key, LocalizedTextCategory.shop) };
}
