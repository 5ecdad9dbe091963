/*
 * Builds the screen that QuickplayPanel.Template names, with a title, a countdown and a scrolling
 * list holding a single opponent row. Quickplay lays out the screen and gets the row from
 * AddOpponent, which hands the row's parts to a QuickplayPanelButton. At run time the panel copies
 * this row until there are enough for the encounters, and Configure fills the texts left empty
 * here.
 */
namespace Vell.Game.Menu;

static class QuickplayTemplate
{
    [Template(QuickplayPanel.Template)]
    static void Quickplay(TemplateNode node)
    {
        var panel = node.DepthScreen<QuickplayPanel>(out var safeArea, out var body);
        // The countdown goes into the title's subtitle, found by its child name. It starts empty,
        // which makes ShowTime write it even when the remaining time is zero.
        panel.timerText = safeArea.ScreenTitle(UIText.Menu("panel_play_quickplay"), subtitle: "").Transform.Find("Subtitle")!.Object.Get<Label>()!;
        var rows = body.ScrollBody(26);
        panel.scrollRect = body.Object.Get<ScrollView>()!;
        // The panel puts its copies under this row's parent, so the row must sit directly in the
        // scrolling list.
        panel.firstButton = AddOpponent(rows.Child("Opponent").PreferredSize(1041, 318));
    }

    static QuickplayPanelButton AddOpponent(TemplateNode node)
    {
        var button = node.MakeTappable();
        // Light enough for the text that says how to unlock the opponent.
        button.DisabledTint = Color.FromHex("#A8A2C4");
        var cardArea = node.Child("Card").Rect(Anchor.TopLeft, 24, -34);
        cardArea.Transform.LocalScale = new(.82f, .82f, 1);
        var holder = cardArea.Child("Holder").Rect(Anchor.TopLeft, 0, 0, 249, 300);
        var card = holder.PreviewCard();
        var name = node.Child("Name").Rect(Anchor.TopLeft, 264, -30, 500, 90).Text("", TextStyles.Display(58), TextAlign.Left);
        name.UpperCase = true;

        // The three titles share a corner, and Configure shows one: the lock if locked, else this
        // one below one win, else the beaten one.
        var newTitle = node.Child("New").Rect(Anchor.TopRight, -35, -24, 190, 92);
        newTitle.Frame("kit/frames/button_coral", .55f).RaycastTarget = false;
        newTitle.Child("Text").Fill(16, 0, 16, 10).Text(UIText.Menu("panel_quickplay_new"), TextStyles.Display(38)).UpperCase = true;
        var beaten = node.Child("Beaten", active: false).Rect(Anchor.TopRight, -43, -40, 300, 64);
        beaten.Row(8, Alignment.MiddleRight);
        beaten.Child("Icon").PreferredSize(54, 54).Picture("kit/icons/check");
        beaten.Child("Text").Text(UIText.Menu("panel_quickplay_beaten"), TextStyles.Display(38) with { Fill = Palette.Gain }).UpperCase = true;
        var locked = node.Child("Locked", active: false).Rect(Anchor.TopRight, -35, -20, 96, 96);
        locked.Picture("kit/icons/lock");

        var difficultyArea = node.Child("Danger").Rect(Anchor.TopLeft, 260, -134, 330, 140).Well();
        // Compare returns an index into this array, so the order must stay easy, even, hard.
        // Against a player's 20, an enemy's 17 gives 0, 18 gives 1 and 23 gives 2.
        SceneObject[] difficulties =
        [
            AddDifficulty("easy", "panel_quickplay_easy", Color.FromHex("#7FF0DC")), AddDifficulty("normal", "panel_quickplay_even", Color.FromHex("#FFD36B")),
            AddDifficulty("hard", "panel_quickplay_hard", Palette.LightCoral),
        ];
        // Shares its area with the difficulties, which Configure switches off whenever it writes a
        // reason here.
        var reason = difficultyArea.Child("Reason").Fill(16, 8, 16, 8).Paragraph("", TextStyles.Small with { Size = 34, Fill = Color.White });
        reason.VerticalAlign = TextVerticalAlign.Middle;
        var prize = node.Child("Prize").Rect(Anchor.TopLeft, 608, -134, 400, 140).Well();
        var picture = prize.Child("Picture").Rect(Anchor.Left, 24, 0, 104, 104);
        var amount = prize.Child("Amount").Fill(150, 0, 20, 0).Text("", TextStyles.Display(48), TextAlign.Left);

        var panelButton = node.Add<QuickplayPanelButton>(row =>
        {
            (row.button, row.card, row.nameText, row.difficulties) = (button, card, name, difficulties);
            (row.newTitle, row.completedTitle, row.lockedTitle) = (newTitle.Object, beaten.Object, locked.Object);
            row.lockedText = reason;
            (row.rewardArea, row.rewardText) = (picture.UIRect, amount);
        });
        // LoadEncounter uses fields that only Configure sets, so a row must be configured before
        // it is tapped.
        button.Calls.Add(panelButton.LoadEncounter);
        return panelButton;

        SceneObject AddDifficulty(string icon, string key, Color color)
        {
            var difficulty = difficultyArea.Child(icon, active: icon == "easy").Fill();
            difficulty.Child("Icon").Rect(Anchor.Left, 14, 0, 100, 100).Picture("kit/icons/danger_" + icon);
            difficulty.Child("Text").Fill(120, 0, 12, 0).Text(UIText.Menu(key), TextStyles.Display(46) with { Fill = color }, TextAlign.Left).UpperCase = true;
            return difficulty.Object;
        }
    }
}
