/*
 * Builds the prefab of the challenge screen in code and wires its parts to the components that run
 * it. The screen holds one inactive group template, which holds an inactive dot and an inactive
 * challenge row; the components copy these at run time for the actual challenges. Groups and rows
 * both get their reward corner from AddClaim. Texts that depend on a challenge start empty and are
 * filled when the components are configured.
 */
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

static class ChallengePanelTemplate
{
    /// <summary>
    /// Goes both to the screen, when its body is created, and to the strip at the bottom, so the
    /// two agree on the room the foot takes.
    /// </summary>
    const float FootHeight = 244;

    [Template(TimedChallengePanel.Template)]
    static void Challenges(TemplateNode node)
    {
        var panel = node.DepthScreen<TimedChallengePanel>(out var safeArea, out var body, FootHeight);
        safeArea.ScreenTitle(UIText.Menu("panel_timed_challenge_title"), UIText.Menu("panel_timed_challenge_subtitle"));
        // The panel adds its copies under the parent of this template, so the template has to sit
        // directly in the scrolling body.
        panel.groupTemplate = AddGroup(body.ScrollBody(32, above: 20).Child("Group", active: false));
        var foot = safeArea.Child("Foot").Strip(Anchor.Bottom, FootHeight);
        foot.Flat(Palette.ConsoleBottom).RaycastTarget = false;
        foot.ExtendToBottom(Palette.ConsoleBottom);
        foot.FadeRowsAbove(Palette.ConsoleBottom);
        // Has no handler here: the panel subscribes to the click when it initialises.
        panel.claimAllButton = foot.Child("ClaimAll").Rect(Anchor.Center, 0, 2, 800, 164)
            .Button(KitColor.Amber, UIText.Menu("panel_timed_challenge_claim_all"), "kit/icons/gift", 62, 100);
        (panel.liveTitle, panel.monthlyTitle, panel.weeklyTitle, panel.dailyTitle) = (WhiteTo("#FF9DB0"), WhiteTo("#FFE08A"), WhiteTo("#7FE8FF"), WhiteTo("#B6F26A"));

        // Gives the four kinds of group the same white top and a tint of their own below.
        static CornerColors WhiteTo(string lower) => CornerColors.Vertical(Color.White, Color.FromHex(lower));
    }

    /// <summary>
    /// Returns the component with all its references set, because it reads them without null checks
    /// once it is configured.
    /// </summary>
    static TimedChallengePanelChallengeComp AddGroup(TemplateNode node)
    {
        node.Panel();
        var column = node.Column(12);
        (column.Padding, column.ControlsHeight) = (new(0, 0, 0, 32), true);

        var head = node.Child("Head").PreferredSize(1041, 300);
        var plate = head.Child("Plate").Fill().Picture("kit/frames/plate_event", keepsShape: false);
        head.Child("Backing").Rect(Anchor.TopLeft, 408, -18, 608, 262).Frame("kit/frames/plate_text").RaycastTarget = false;
        var title = head.Child("Title").Rect(Anchor.TopLeft, 430, -24, 520, 78).Text("", TextStyles.Display(58), TextAlign.Left);
        title.UpperCase = true;
        var time = head.Child("Time").Rect(Anchor.TopLeft, 430, -98, 560, 56);
        time.Row(10, Alignment.MiddleLeft);
        time.Child("Icon").PreferredSize(50, 50).Picture("kit/icons/timer");
        var timeLeft = time.Child("Left").Text("", TextStyles.Display(36), TextAlign.Left);
        // The countdown writes into the label beside the icon. The group component hands it the
        // expiry time later.
        var countdown = time.Add<EventCountdown>(countdown => countdown.Text = timeLeft);
        // Three dots of 60 with gaps of 2 take 184 of the 190 units. A fourth would need 246 and
        // run into the count, which starts at 742.
        var dots = head.Child("Dots").Rect(Anchor.TopLeft, 572, -176, 190, 72);
        dots.Row(2, Alignment.MiddleLeft);
        // Must stay a direct child of the row of dots, since the copies go to the template's
        // parent and are laid out there.
        var dot = dots.Child("Dot", active: false).PreferredSize(60, 60).Picture("kit/icons/dot_empty");

        var prize = head.Child("Prize").Rect(Anchor.TopLeft, 430, -156, 124, 116);
        prize.Well();
        // AddClaim leaves amountText and countText unset because their places differ between a
        // group and a row. Each caller must set both, as ChallengeClaim writes to them whenever it
        // is configured.
        var claim = head.AddClaim(prize.Child("Picture").Fill(10, 8, 10, 8), x: 766, y: 158, width: 248);
        claim.amountText = prize.Child("Amount").Rect(Anchor.Bottom, 0, -12, 120, 56).Text("", TextStyles.Display(42));
        claim.countText = head.Child("Count").Rect(Anchor.TopLeft, 742, -172, 164, 84).Text("", TextStyles.Display(50), TextAlign.Right);
        var newMarker = head.Child("New").Rect(Anchor.TopLeft, 970, 26, 96, 96);
        newMarker.Picture("kit/icons/new");

        var row = AddChallenge(node.Child("Challenge", active: false).PreferredSize(993, 156));
        return node.Add<TimedChallengePanelChallengeComp>(group =>
        {
            (group.plate, group.titleText, group.countdown, group.claim, group.newMarker) = (plate, title, countdown, claim, newMarker.Object);
            (group.dotTemplate, group.challengeTemplate) = (dot, row);
            (group.completeSprite, group.incompleteSprite) = (node.Sprite("kit/icons/dot_full"), node.Sprite("kit/icons/dot_empty"));
        });
    }

    static TimedChallengePanelIndividualChallenge AddChallenge(TemplateNode node)
    {
        node.LightPanel();
        // The button ends at 724 + 246 = 970 of the row's 993 units, which leaves a margom of 23
        // on the right, close to the 22 left of the picture.
        var claim = node.AddClaim(node.Child("Picture").Rect(Anchor.TopLeft, 22, -20, 104, 104), x: 724, y: 18, width: 246);
        claim.amountText = node.Child("Amount").Rect(Anchor.TopLeft, 14, -88, 120, 56).Text("", TextStyles.Display(42));
        var description = node.Child("Text").Rect(Anchor.TopLeft, 144, -14, 560, 60).Text("", TextStyles.Body with { Fill = Color.White }, TextAlign.Left);
        var bar = node.Child("Bar").Rect(Anchor.TopLeft, 142, -80, 540, 54);
        var progress = bar.Bar(KitPanels.BarColor.Xp);
        // Lies over the bar and fills it, so the count is read on top of the progress.
        claim.countText = bar.Child("Count").Fill(0, 0, 0, 0).Text("", TextStyles.Display(34));
        return node.Add<TimedChallengePanelIndividualChallenge>(row =>
        {
            (row.descriptionText, row.progress, row.claim) = (description, progress, claim);
            (row.growingBar, row.fullBar) = (node.Sprite("kit/frames/bar_fill_xp"), node.Sprite("kit/frames/bar_fill_heal"));
        });
    }

    /// <summary>Adds the three parts that take turns in the same place: an empty mark, the claim button, and "done".</summary>
    static ChallengeClaim AddClaim(this TemplateNode node, TemplateNode picture, float x, float y, float width)
    {
        // Set in from the right edge of the button: for a group, x is 766 + 248 - 96 = 918 and y
        // is -(158 + 18) = -176.
        var locked = node.Child("Lock").Rect(Anchor.TopLeft, x + width - 96, -(y + 18), 72, 72);
        locked.Picture("kit/icons/dot_empty");
        var done = node.Child("Done", active: false).Rect(Anchor.TopLeft, x, -(y + 10), width, 80);
        done.Row(8);
        done.Child("Icon").PreferredSize(66, 66).Picture("kit/icons/check");
        done.Child("Text").Text(UIText.Menu("panel_timed_challenge_done"), TextStyles.Display(38) with { Fill = Palette.Gain }).UpperCase = true;
        // Starts inactive like the "done" mark, which leaves just the empty mark until
        // ChallengeClaim updates the three for a challenge.
        var button = node.Child("Claim", active: false).Rect(Anchor.TopLeft, x, -y, width, 112).Button(KitColor.Teal, UIText.Menu("panel_timed_challenge_claim"), size: 40);
        var claim = node.Add<ChallengeClaim>(claim =>
        {
            (claim.rewardPictureHolder, claim.claimButton) = (picture.UIRect, button);
            (claim.lockImage, claim.completeMarker) = (locked.Object, done.Object);
        });
        // The tap goes through ChallengeClaim, which raises its event, so this template needs to
        // know nothing about rewards or the profile.
        button.Calls.Add(claim.Claim);
        return claim;
    }
}
