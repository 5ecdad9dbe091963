using Vantrel.Online.Availability;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Announcements that are shown over the menu.</summary>
class BannersPage : GalleryPage
{
    /// <summary>An announcement that counts down to the end of its own schedule, not of the live content that brought it.</summary>
    protected const string Scheduled = "crystal_weekend";

    static readonly string[] announcements = ["frost_crown", Scheduled], authored = ["Birthday", "Postcard"];

    public override string Name => "Banners";
    public override float PokeTime => 1;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < announcements.Length; i++)
            page.Child(announcements[i]).At(162, 500 + i * 220, 800, 150).Button(KitColor.Violet, UIText.Shop($"banner_{announcements[i]}_title"));
        for (int i = 0; i < authored.Length; i++) page.Child(authored[i]).At(162, 940 + i * 220, 800, 150).Button(KitColor.Violet, authored[i]);
    }

    public override void Opened(SceneObject page)
    {
        foreach (string name in authored)
            page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => Announce(page, page.World.Resources.Load<LiveOpsAnnouncementScriptable>("ScriptableObjects/Announcements/" + name));
        foreach (string name in announcements)
            page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => Announce(page.Scene!.Container, name, page.Transform).Show();
    }

    public override void Interact(SceneObject page) => page.Transform.Find(announcements[0])!.Object.Get<Button>()!.Click();

    /// <summary>Shows an announcement in the same way as the menu does for live content.</summary>
    static void Announce(SceneObject page, LiveOpsAnnouncementScriptable announcement)
    {
        var services = page.Scene!.Container.CreateSubContainer(container =>
        {
            container.Bind<SceneObject>().Id(AnnouncementsInstaller.DefaultBanner).ToInstance(page.World.Resources.Load<SceneObject>(AnnouncementTemplate.PicturePath));
            announcement.BindAnnouncementInfo(container);
        }, page.Transform);
        services.Resolve<AnnouncementInfo>().Factory.Create().Show();
    }

    internal static LiveOpsBanner Announce(Container services, string name, Transform? parent = null) => services.Instantiator.CopyWithContext<LiveOpsBanner>(
        World.Current.Resources.Load<SceneObject>(AnnouncementTemplate.Path), parent, container =>
        {
            var now = services.Resolve<ITimeService>().CurrentGlobalUTCDateTime;
            var placements = new FancyAnnouncementPlacements();
            if (name == Scheduled) placements.ExpiryTimeTextPlacements.Add(new() { AvailabilitySchedule = ThreeDays(now) });
            container.Bind<ExpiryTime>().ToInstance(new(now.AddHours(36)));
            container.Bind<GRBLiveOpsAnnouncementLink>().ToInstance(new());
            container.Install<FancyAnnouncementContentInstaller>(placements,
                (name == Scheduled ? new[] { "title", "text" } : ["title", "text", "next"]).Select(id => Text(id, $"banner_{name}_{id}")).Append(Text("button", "banner_button_go")).ToList(),
                new List<AnnouncementImagePlacement> { new("image", new("Resources/kit/banners/" + name), Color.White) },
                new List<AnnouncementRewardPlacement>());
        });

    static AvailabilityScheduleRecipe ThreeDays(DateTime first) => new()
    {
        recipe = new() { StartDate = first, RecurrencePattern = ScheduleTimeUnit.Daily, PatternLengthInUnits = 3 },
    };

    static AnnouncementTextPlacement Text(string id, string key) => new() { PlacementId = id, LocalizationPair = new(key, LocalizedTextCategory.shop) };
}

/// <summary>An announcement with a prize.</summary>
sealed class BirthdayBannerPage : BannersPage
{
    public override string Name => "Banner with a prize";
    public override void Interact(SceneObject page) => page.Transform.Find("Birthday")!.Object.Get<Button>()!.Click();
}

/// <summary>An announcement that counts down to the end of a schedule.</summary>
sealed class ScheduledBannerPage : BannersPage
{
    public override string Name => "Banner with a schedule";
    public override void Interact(SceneObject page) => page.Transform.Find(Scheduled)!.Object.Get<Button>()!.Click();
}

/// <summary>An announcement that consists only of a picture.</summary>
sealed class PictureBannerPage : BannersPage
{
    public override string Name => "Banner of a picture";
    public override void Interact(SceneObject page) => page.Transform.Find("Postcard")!.Object.Get<Button>()!.Click();
}
