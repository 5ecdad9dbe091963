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

    static readonly string[] announcements = ["frost_crown", Scheduled], authoredAnnouncements = ["Birthday", "Postcard"];

    public override string Name => "Banners";
    public override float SecondsAfterInteraction => 1;

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < announcements.Length; i++)
            page.Child(announcements[i]).At(162, 500 + i * 220, 800, 150).Button(KitColor.Violet, UIText.Shop($"banner_{announcements[i]}_title"));
        for (int i = 0; i < authoredAnnouncements.Length; i++) page.Child(authoredAnnouncements[i]).At(162, 940 + i * 220, 800, 150).Button(KitColor.Violet, authoredAnnouncements[i]);
    }

    public override void Opened(SceneObject page)
    {
        foreach (string name in authoredAnnouncements)
            page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => ShowAuthored(page, page.World.Resources.Load<LiveOpsAnnouncementScriptable>("ScriptableObjects/Announcements/" + name));
        foreach (string name in announcements)
            page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () => CreateBanner(page.Scene!.Container, name, page.Transform).Show();
    }

    public override void Interact(SceneObject page) => page.Transform.Find(announcements[0])!.Object.Get<Button>()!.Click();

    /// <summary>Shows an authored announcement in the same way as the menu does for live content.</summary>
    static void ShowAuthored(SceneObject page, LiveOpsAnnouncementScriptable announcement)
    {
        var services = page.Scene!.Container.CreateSubContainer(container =>
        {
            container.Bind<SceneObject>().Id(AnnouncementsInstaller.DefaultBanner).ToInstance(page.World.Resources.Load<SceneObject>(AnnouncementTemplate.PicturePath));
            announcement.BindAnnouncementInfo(container);
        }, page.Transform);
        services.Resolve<AnnouncementInfo>().Factory.Create().Show();
    }

    /// <summary>Creates the banner of an announcement from its texts and its picture, which are found by its name.</summary>
    internal static LiveOpsBanner CreateBanner(Container services, string name, Transform? parent = null) => services.Instantiator.CopyWithContext<LiveOpsBanner>(
        World.Current.Resources.Load<SceneObject>(AnnouncementTemplate.Path), parent, container =>
        {
            var now = services.Resolve<ITimeService>().CurrentGlobalUTCDateTime;
            var placements = new FancyAnnouncementPlacements();
            if (name == Scheduled) placements.ExpiryTimeTextPlacements.Add(new() { AvailabilitySchedule = CreateThreeDaySchedule(now) });
            container.Bind<ExpiryTime>().ToInstance(new(now.AddHours(36)));
            container.Bind<GRBLiveOpsAnnouncementLink>().ToInstance(new());
            // The scheduled announcement has no text about what comes next.
            container.Install<FancyAnnouncementContentInstaller>(placements,
                (name == Scheduled ? new[] { "title", "text" } : ["title", "text", "next"])
                    .Select(id => CreateText(id, $"banner_{name}_{id}")).Append(CreateText("button", "banner_button_go")).ToList(),
                new List<AnnouncementImagePlacement> { new("image", new("Resources/kit/banners/" + name), Color.White) },
                new List<AnnouncementRewardPlacement>());
        });

    static AvailabilityScheduleRecipe CreateThreeDaySchedule(DateTime startDate) => new()
    {
        recipe = new() { StartDate = startDate, RecurrencePattern = ScheduleTimeUnit.Daily, PatternLengthInUnits = 3 },
    };

    static AnnouncementTextPlacement CreateText(string id, string key) => new() { PlacementId = id, LocalizationPair = new(key, LocalizedTextCategory.shop) };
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
    public override string Name => "Banner with a countdown";
    public override void Interact(SceneObject page) => page.Transform.Find(Scheduled)!.Object.Get<Button>()!.Click();
}

/// <summary>An announcement that consists only of a picture.</summary>
sealed class PictureBannerPage : BannersPage
{
    public override string Name => "Banner with a picture";
    public override void Interact(SceneObject page) => page.Transform.Find("Postcard")!.Object.Get<Button>()!.Click();
}
