/*
 * Builds the home tab in code: the stage with its figure, the crystal slot, the row for news and
 * three buttons at the right edge. Home creates the parts and stores them in the fields of
 * NavigableHomePanel, which later decides when each button shows. The buttons share one state
 * machine, driven by the parameter that NavigableHomePanelButton sets in SetActive.
 */
namespace Vell.Game.Menu;

static class HomeTemplate
{
    /// <summary>
    /// A button spans x 920 to 1090. Shifted by 260 it starts at 1180, beyond the stage's width of
    /// 1125.
    /// </summary>
    static readonly Vector2 hiddenOffset = new(260, 0);

    /// <summary>
    /// A button that is hidden while it slides in finishes first: hidden after .1 s, it arrives at
    /// .4 s and is gone at .6 s. Likewise, one that is shown again while leaving returns only after
    /// "Goes" has played.
    /// </summary>
    static readonly StateMachine buttonStates = new StateMachine("Home button")
        .Bool(NavigableHomePanelButton.IsShown)
        .State("Waits", new Clip(1).Show("Area", (0, 0)).Move("Area", (0, hiddenOffset)))
        .State("Comes", new Clip(.4f).Show("Area", (0, 1)).Move("Area", (0, hiddenOffset), (.4f, Vector2.Zero, Ease.Back)))
        .State("Goes", new Clip(.2f).Show("Area", (0, 1)).Move("Area", (0, Vector2.Zero), (.2f, hiddenOffset, Ease.In)))
        .Transition("Waits", "Comes", duration: 0, Condition.True(NavigableHomePanelButton.IsShown))
        .Transition("Comes", "Goes", duration: 0, Condition.False(NavigableHomePanelButton.IsShown), Condition.Played())
        .Transition("Goes", "Waits", duration: 0, Condition.Played());

    [Template("Prefabs/UI/HomePanel")]
    static void Home(TemplateNode node)
    {
        var home = node.Tab<NavigableHomePanel>(out var body);
        AddStage(body);
        home.CrystalUnlockSlot = body.Child("Crystal").StretchingArea(0, 250, 1125, 1640).CrystalSlot();
        home.emptySlotProfile = new() { Avatar = node.Sprite("kit/icons/plus"), LocalizedID = "panel_selection_empty_crystal" };
        var news = body.Child("News").At(30, 350, 1065, 120);
        // The row's padding makes room for the crystal's name.
        home.slotOffset = news.Row(0, Alignment.MiddleLeft);
        home.newsArea = news.Child("Signs").PreferredSize(270, 120).UIRect;
        // The buttons are 206 apart and 176 high, which leaves a gap of 30.
        home.giftInboxButton = AddButton(body, "Gifts", 560, "kit/icons/gift");
        home.dailyChallengeButton = AddButton(body, "Challenges", 766, "kit/icons/calendar");
        home.rewardVideoButton = AddButton(body, "Video", 972, "kit/icons/ad_video");
    }

    static void AddStage(TemplateNode body)
    {
        var stage = body.Child("Stage").At(0, 420, 1125, 1200);
        stage.Child("Glow").At(-40, 420, 1200, 1200).Picture("kit/fx/glow_violet").Color = Color.White.WithAlpha(.8f);
        var rays = stage.Child("Rays").At(40, 520, 1050, 1050);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.45f);
        rays.Add<Spin>(spin => spin.DegreesPerSecond = 6);
        stage.Child("Shadow").At(210, 1330, 820, 200).Picture("kit/fx/shadow", keepsShape: false);
        stage.Child("Pedestal").At(262, 1090, 680, 360).Picture("kit/frames/pedestal", keepsShape: false);
        stage.Child("FootShadow").At(60, 1500, 400, 90).Picture("kit/fx/shadow", keepsShape: false);
        stage.Child("Host").At(262, 1548, 0, 0).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.Scale, figure.FirstAnimation) = (stage.Resources.Load<SkeletonData>("fighters/vell"), 1, "idle"));
    }

    /// <summary>Adds a button at the right edge. Its parts are placed in coordinates of the screen, not of their parents.</summary>
    static NavigableHomePanelButton AddButton(TemplateNode body, string name, float y, string icon)
    {
        var node = body.Child(name).At(920, y, 170, 176);
        // Starts inactive; the "Show" keys of the clips switch it on. The animator sits on the
        // outer node, so hiding the area doesn't stop it.
        var area = node.Child("Area", active: false).Fill();
        var homeButton = area.Child("Button").Fill().MakeTappable();
        // Wraps the button's object in a node so that the icon becomes its child. 947 centres the
        // icon: (170 - 116) / 2 = 27 from the button's left edge at 920.
        new TemplateNode(homeButton.Object, node.TemplatePath, node.Resources).Child("Icon").At(947, y + 22, 116, 116).Picture(icon);
        var badge = area.Child("Badge").At(1050, y - 18, 62, 62).NotificationBadge();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (buttonStates, true));
        return node.Add<NavigableHomePanelButton>(panelButton => (panelButton.button, panelButton.areaAnimator, panelButton.notificationBadge) = (homeButton, animator, badge));
    }
}
