/*
 * Builds the templates of three announcement cards: the usual one, a gift and a whole picture.
 * Each starts with AddCard, which sets up canvas, animator and LiveOpsBanner and returns the card
 * that the other helpers fill, and ends with AddCloseButton. The layout holds no content: its
 * parts carry placement ids such as "title" or "main", under which the announcement's texts,
 * pictures and rewards are found. The banner and bannerStates are tied together by shared
 * parameter and state names, which must change together.
 */
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>Templates of announcement cards. The usual card has a picture, texts, the remaining time and a button that leads somewhere.</summary>
static class AnnouncementTemplate
{
    public const string Path = "Templates/Banners/Announcement", PicturePath = "Templates/Banners/Picture";
    const string HiddenParameter = "IsHidden", ShownState = "BannerShown", HiddenState = "BannerHidden";

    /// <summary>
    /// Starts hidden because IsHidden is true. Clearing it plays "Comes" for .34 seconds and then
    /// rests in BannerShown; setting it again plays "Leaves", even in the middle of "Comes". A
    /// banner asked to show during "Leaves" first reaches BannerHidden and comes from there. The
    /// ribbon stays at .6 until .1 seconds and reaches full size at .34, after the card at .28. The
    /// clips find their targets by path, so Content, Card and Ribbon must keep their names and
    /// nesting.
    /// </summary>
    static readonly StateMachine bannerStates = new StateMachine("Banner")
        .Bool(HiddenParameter, value: true)
        .State(HiddenState, new Clip(1).Show("Content", (0, 0)))
        .State("Comes", new Clip(.34f).Show("Content", (0, 1)).Fade("Content", (0, 0), (.16f, 1)).Scale("Content/Card", (0, .85f), (.28f, 1, Ease.Back))
            .Move("Content/Card", (0, new Vector2(0, -60)), (.28f, Vector2.Zero, Ease.Back)).Scale("Content/Card/Ribbon", (0, .6f), (.1f, .6f), (.34f, 1, Ease.Back)))
        .State(ShownState, new Clip(1).Show("Content", (0, 1)).Fade("Content", (0, 1)))
        .State("Leaves", new Clip(.16f).Show("Content", (0, 1)).Fade("Content", (0, 1), (.16f, 0)).Scale("Content/Card", (0, 1), (.16f, .85f, Ease.In)))
        .Transition(HiddenState, "Comes", duration: 0, Condition.False(HiddenParameter))
        .Transition("Comes", "Leaves", duration: .05f, Condition.True(HiddenParameter))
        .Transition("Comes", ShownState, duration: 0, Condition.Played())
        .Transition(ShownState, "Leaves", duration: 0, Condition.True(HiddenParameter))
        .Transition("Leaves", HiddenState, duration: 0, Condition.Played());

    [Template(Path)]
    static void Announcement(TemplateNode node)
    {
        var card = AddCard(node, out var banner);
        AddPictureAndTitle(card);
        AddTexts(card);
        // Lies over the foot of the picture, which ends at 364 + 730 = 1094, while this strip
        // covers 990 to 1090. The shade darkens towards the bottom, so that the reward's name
        // stands out from the picture.
        var prize = card.Child("Prize").At(92, 990, 941, 100);
        prize.Child("Shade").Fill(0, -60).Add<Gradient>(gradient =>
            (gradient.Top, gradient.Bottom, gradient.RaycastTarget) = (Palette.Ink.WithAlpha(0), Palette.Ink.WithAlpha(.85f), false));
        var row = prize.Child("Row").Fill();
        row.Row(14);
        var icon = row.Child("Icon").PreferredSize(76, 76);
        var trophy = icon.Child("Trophy").Fill();
        trophy.Picture("kit/icons/trophy");
        // Shares the id "main" with the describer on the card, so that icon and name belong to the
        // same reward placement.
        icon.Add<LiveOpsBannerProp>(prop =>
        {
            (prop.PlacementId, prop.fallback) = ("main", trophy.Object);
            // The art is one unit wide, so these are its widths.
            (prop.lootOffsetScale, prop.currencyOffsetScale) = (new(130), new(76));
        });
        var name = row.Child("Name").Text("", TextStyles.Display(54) with { Fill = Color.FromHex("#FFE9A8") });
        card.Add<LiveOpsBannerFixedRewardDescriber>(reward => (reward.PlacementId, reward.TitleText, reward.rewardArea) = ("main", name, prize.Object));
        var button = card.Child("Engage").At(172, 1456, 781, 196);
        var engageButton = button.EmptyButton(KitColor.Amber, out var face);
        // The tap only informs the banner; BannerDisplayService waits for its EngagePromise and
        // then opens the link.
        engageButton.Calls.Add(banner.Engage);
        face.Fill(30, 0, 30, 14).PlacementText("button", TextStyles.Display(84)).UpperCase = true;
        card.Add<LiveOpsBannerLink>(link => link.disableOnNoAction = button.Object);
        AddCloseButton(card, banner);
    }

    /// <summary>A card that presents a gift to the player. It has no link button.</summary>
    [Template("Templates/Banners/Prize")]
    static void Prize(TemplateNode node)
    {
        var card = AddCard(node, out var banner);
        AddPictureAndTitle(card);
        card.Child("Text").At(152, 1116, 820, 130).PlacementText("text", TextStyles.Body with { Size = 46, Fill = Color.White }).Wrap = true;
        card.Child("Glow").At(262, 1200, 600, 420).Picture("kit/fx/glow_amber", keepsShape: false);
        var figure = card.Child("Figure", active: false).At(412, 1230, 300, 340);
        figure.Add<LiveOpsBannerFixedReward>(reward => (reward.parent, reward.PlacementId) = (figure.UIRect, "main"));
        // A point without size in the middle of the figure: 412 + 300 / 2 = 562 and 1230 + 340 / 2
        // = 1400.
        card.Child("Thing").At(562, 1400, 0, 0).Add<LiveOpsBannerProp>(prop =>
            (prop.PlacementId, prop.fallback, prop.lootOffsetScale, prop.currencyOffsetScale) = ("main", figure.Object, new(340), new(240)));
        var name = card.Child("Name").At(152, 1570, 820, 110).Text("", TextStyles.Display(64) with { Fill = Color.FromHex("#FFE9A8") });
        card.Add<LiveOpsBannerFixedRewardDescriber>(reward => (reward.PlacementId, reward.TitleText) = ("main", name));
        AddCloseButton(card, banner);
    }

    /// <summary>A card that is a single picture in the shape of a screen. The player can tap the picture.</summary>
    [Template(PicturePath)]
    static void WholePicture(TemplateNode node)
    {
        // A width of 765 puts the card between 180 and 945, which is why the close button gets 945
        // as its right edge.
        var card = AddCard(node, out var banner, width: 765);
        // The picture has square corners and the frame round ones, so the picture is slightly smaller than the frame.
        var picture = card.Child("Picture").At(221, 371, 683, 1348);
        picture.Add<LiveOpsBannerImage>(image => (image.parent, image.PlacementId) = (picture.UIRect, "content"));
        var tap = card.Child("Engage").At(214, 364, 697, 1362);
        tap.Add<TouchArea>();
        tap.Add<Button>(button => button.Moves = false).Calls.Add(banner.Engage);
        AddCloseButton(card, banner, right: 945);
    }

    static TemplateNode AddCard(TemplateNode node, out LiveOpsBanner banner, float width = 1009)
    {
        node.Canvas(ScreenLayer.Windows);
        node.Add<CameraDepthSorterCanvas>();
        node.Add<LiveOpsBannerInstaller>();
        var group = node.Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (bannerStates, true));
        banner = node.Add<LiveOpsBanner>(banner =>
        {
            banner.InteractionGroup = group;
            banner.IsHidden = new() { Parent = animator, Name = HiddenParameter };
            banner.ShownState = new() { Parent = animator, StateName = ShownState };
            banner.HiddenState = new() { Parent = animator, StateName = HiddenState };
        });

        // Inactive, so that nothing shows before the animation activates it; the root stays active
        // because the animator sits there.
        var content = node.Child("Content", active: false).KeepInSafeArea();
        content.Add<CanvasGroup>();
        content.Child("Night").DarkenBackground(.8f);
        var rays = content.Child("Rays").At(-240, 260, 1600, 1600);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.6f);
        rays.Add<Spin>();
        // Centres the card on a width of 1125: (1125 - 1009) / 2 = 58, so the usual card spans 58
        // to 1067. The parts inside it are placed in the same coordinates, not relative to its
        // corner; the picture at 92 thus leaves a margin of 34.
        var card = content.Child("Card").At((1125 - width) / 2, 330, width, 1430).Centered();
        card.Frame("kit/frames/banner_frame");
        return card;
    }

    /// <summary>
    /// The last parameter is the card's right edge. The button reaches from 101 before it to 39
    /// beyond it and so overhangs the frame; a card of another width must pass its own edge.
    /// </summary>
    static void AddCloseButton(TemplateNode card, LiveOpsBanner banner, float right = 1067) =>
        card.Child("Close").At(right - 101, 268, 140, 140).RoundButton("kit/icons/close", KitColor.Coral).Calls.Add(banner.Finish);

    static void AddPictureAndTitle(TemplateNode card)
    {
        var picture = card.Child("Picture").At(92, 364, 941, 730);
        picture.Add<LiveOpsBannerImage>(image => (image.parent, image.PlacementId) = (picture.UIRect, "image"));
        card.Child("Edge").At(92, 1090, 941, 8).Flat(Color.FromHex("#6A2408")).RaycastTarget = false;
        var ribbon = card.Child("Ribbon").At(122, 214, 880, 236).Centered();
        ribbon.Picture("kit/frames/ribbon_victory");
        ribbon.Child("Title").At(256, 234, 612, 150).PlacementText("title", TextStyles.Victory with { Size = 72 }).UpperCase = true;
        card.Add<LiveOpsBannerSceneObject>(element => (element.PlacementId, element.EnabledIfActive) = ("title", ribbon.Object));
    }

    static void AddTexts(TemplateNode card)
    {
        var clockStyle = TextStyles.Display(54) with { Fill = Color.FromHex("#FFE9A8") };
        var timeLeft = AddTime("Time", out var time).Text("", clockStyle);
        // Shows the time left, or the time until the start if the announcement has a text with the id "start".
        card.Add<LiveOpsBannerTimer>(timer => (timer.Text, timer.TimerComp, timer.PlacementId) = (timeLeft, time, "start"));
        // An announcement with an expiry text of its own shows that instead of the countdown above.
        AddTime("OwnTime", out var ownTime).PlacementText(AnnouncementTextExpiryTime.ExpiryPlacementId, clockStyle);
        card.Add<LiveOpsBannerSceneObject>(element => (element.PlacementId, element.EnabledIfActive) = (AnnouncementTextExpiryTime.ExpiryPlacementId, ownTime));
        var text = card.Child("Text").At(152, 1220, 820, 150).PlacementText("text", TextStyles.Body with { Size = 46, Fill = Color.White });
        (text.Wrap, text.VerticalAlign) = (true, TextVerticalAlign.Top);
        // Lies within the strip of the price, 1382 to 1438 against 1370 to 1450, so an
        // announcement that filled both would show them on top of each other.
        card.Child("Next").At(152, 1382, 820, 56).PlacementText("next", TextStyles.Label);
        var price = card.Child("Price").At(152, 1370, 820, 80);
        var priceText = price.Text("", TextStyles.Display(54));
        card.Add<LiveOpsBannerRealCurrencyPrice>(element => (element.Text, element.TextComp) = (priceText, price.Object));

        // Both rows made here take the same place, so only one may be visible. The label goes on
        // the returned child, while rowObject is the whole row, so hiding it hides the icon too.
        TemplateNode AddTime(string name, out SceneObject rowObject)
        {
            var row = card.Child(name).At(132, 1110, 861, 90);
            row.Row(16);
            row.Child("Icon").PreferredSize(74, 74).Picture("kit/icons/timer");
            rowObject = row.Object;
            return row.Child("Left");
        }
    }

    /// <summary>Adds a label whose text comes from the announcement.</summary>
    public static Label PlacementText(this TemplateNode node, string placementId, TextStyle style, TextAlign align = TextAlign.Center)
    {
        // Empty until LiveOpsBannerText on the same node fills it by placement id. Callers may
        // still set UpperCase or Wrap on the returned label.
        var label = WidgetBuilders.Text(node, "", style, align);
        node.Add<LiveOpsBannerText>(text => (text.Text, text.PlacementId) = (label, placementId));
        return label;
    }
}
