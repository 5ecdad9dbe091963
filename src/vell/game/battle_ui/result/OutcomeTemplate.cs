/*
 * Builds the screen that announces the outcome of a battle, and the clips that bring it in. Build
 * lays out the parts, adds a BattleOutcomePanel and hands it the animator, both sides, the
 * figures, the button and the team cards. The panel's IsShown flag then starts the entrance. Clips
 * find their targets by path, such as Content/Safe/Hero, so a child that gets a new name needs it
 * in the machine too.
 */
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class OutcomeTemplate
{
    const string Content = "Content";

    /// <summary>
    /// Pairs in clips are (seconds, value). A first value that is given twice holds a part back, so
    /// the parts arrive in turn: ribbon from .2 seconds, hero from .3, alien from .4, team from .6
    /// and button from 1.1. Both ribbons are scaled, so one machine serves either outcome. When
    /// Enters has played its 1.5 seconds, Shown follows, and no transition leads back from there.
    /// </summary>
    static readonly StateMachine machine = new StateMachine("Battle outcome")
        .Bool(BattleOutcomePanel.IsShown)
        .State("Hidden", new Clip(1).Show(Content, (0, 0)))
        .State("Enters", new Clip(1.5f).Show(Content, (0, 1)).Fade(Content, (0, 0), (.25f, 1))
            .Scale("Content/Safe/Victory/Ribbon", (0, 0), (.2f, 0), (.5f, 1, Ease.Back)).Scale("Content/Safe/Defeat/Ribbon", (0, 0), (.2f, 0), (.5f, 1, Ease.Back))
            .Move("Content/Safe/Hero", (0, new Vector2(-700, 0)), (.3f, new Vector2(-700, 0)), (.65f, Vector2.Zero, Ease.Back))
            .Move("Content/Safe/Alien", (0, new Vector2(700, 0)), (.4f, new Vector2(700, 0)), (.75f, Vector2.Zero, Ease.Back))
            .Scale("Content/Safe/Team", (0, 0), (.6f, 0), (.9f, 1, Ease.Back))
            .Scale("Content/Safe/Again", (0, 0), (1.1f, 0), (1.4f, 1, Ease.Back)))
        .State("Shown", new Clip(1).Show(Content, (0, 1)).Fade(Content, (0, 1)))
        .Transition("Hidden", "Enters", 0, Condition.True(BattleOutcomePanel.IsShown))
        .Transition("Enters", "Shown", 0, Condition.Played());

    /// <summary>
    /// One turn in 30 seconds, or 12 degrees a second. It ends at the angle where it began, so the
    /// loop has no visible jump.
    /// </summary>
    static readonly StateMachine rays = new StateMachine("Rays").State("Turn", new Clip(30, loops: true).Turn("", (0, 0), (30, 360, Ease.Linear)));

    [Template(BattleOutcomePanel.Template)]
    static void Build(TemplateNode node)
    {
        node.Canvas(order: 320);
        // Inactive from the start, so that nothing is seen before the machine switches it on in
        // Enters.
        var content = node.Child(Content, active: false).Fill();
        content.Add<CanvasGroup>();
        content.Add<TouchArea>();
        content.Child("Sky").Sky();
        var safe = content.Child("Safe").KeepSafe();
        var victory = Side("Victory", "ribbon_victory", "panel_battleresult_title_win", TextStyles.Victory, "glow_amber", hasRays: true);
        var defeat = Side("Defeat", "ribbon_defeat", "panel_battleresult_title_lose", TextStyles.Defeat, "glow_violet", hasRays: false);
        var hero = Figure("Hero", 330, 1162, 1.26f, "vell", 440);
        var alien = Figure("Alien", 800, 1140, 1.06f, "lumbell", 420);
        var cards = Team(safe.Child("Team").At(40, 1196, 1045, 414));
        var again = safe.Child("Again").At(232, 1690, 660, 180).Button(KitColor.Amber, Words.Menu("panel_battleresult_again"), size: 72)
            .Sounds(UISoundManager.MenuAudio.TapBattle);

        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        var panel = node.Add<BattleOutcomePanel>(panel =>
        {
            (panel.animator, panel.hero, panel.alien, panel.again) = (animator, hero, alien, again);
            (panel.victory, panel.defeat, panel.cards) = (victory, defeat, cards);
        });
        again.Calls.Add(panel.GoOn);

        // Both sides fill the same area, and the choice between them isn't made here: the panel
        // gets the objects of both.
        SceneObject Side(string name, string ribbon, string title, TextStyle style, string glow, bool hasRays)
        {
            var side = safe.Child(name).Fill();
            if (hasRays)
            {
                var light = side.Child("Rays").At(-240, 80, 1600, 1600);
                light.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.75f);
                light.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (rays, true));
            }
            side.Child("Glow").At(60, 330, 1000, 1000).Picture("kit/fx/" + glow).Color = Color.White.WithAlpha(.75f);
            var band = side.Child("Ribbon").At(122, 196, 880, 236);
            band.Picture("kit/frames/" + ribbon);
            band.Child("Title").Fill(130, 30, 130, 66).Text(Words.Menu(title), style).UpperCase = true;
            return side.Object;
        }

        SkeletonGraphic Figure(string name, float x, float y, float scale, string figure, float shadow)
        {
            // The place has no size and carries both shadow and figure, so the entrance moves them
            // together.
            var place = safe.Child(name).At(x, y, 0, 0);
            place.Child("Shadow").Rect(Anchor.Center, 0, 0, shadow, 84).Picture("kit/fx/shadow", keepsShape: false);
            return place.Child("Figure").Rect(Anchor.Center, 0, 0).Add<SkeletonGraphic>(graphic =>
                (graphic.Data, graphic.Scale, graphic.FirstAnimation) = (node.Resources.Load<SkeletonData>("fighters/" + figure), scale, "win"));
        }
    }

    static OutcomeTeamCard[] Team(TemplateNode panel)
    {
        panel.Panel();
        panel.Row(13);
        // Three cards of 318 with gaps of 13 take 980 of the 1045 units.
        return [.. Enumerable.Range(0, 3).Select(i => Card(panel.Child("Alien" + i).Wish(318, 350)))];
    }

    static OutcomeTeamCard Card(TemplateNode card)
    {
        var tier = card.TierFrame();
        // The card is 318 wide, so a face of 284 leaves 17 at either side, as much as above it.
        var face = card.Child("Face").Rect(Anchor.Top, 0, -17, 284, 246).Add<RawImage>(face => (face.CornerRadius, face.RaycastTarget) = (26, false));
        var foot = card.Child("Level").Strip(Anchor.Bottom, 60, 14);
        foot.Row(12);
        foot.Child("Word").Text("", TextStyles.Number).Localized("panel_selection_level_short");
        var level = foot.Child("Number").Text("", TextStyles.Number);
        return card.Add<OutcomeTeamCard>(shown => (shown.frame, shown.face, shown.level) = (tier, face, level));
    }
}
