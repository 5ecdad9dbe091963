/*
 * Builds two transitions from the same nodes: a slow one with a star and a fast one without a
 * visible star. Build gives the Animator a machine whose single state stands still, and a
 * ShotScript timeline then drives that state through its Move clip. Both sides find each other by
 * the state name Crossing.
 */
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Transitions in which wide bands cross the fight, and hide it when they are in the middle.</summary>
static class TransitionTemplates
{
    const string Crossing = "Crossing";
    /// <summary>
    /// Tilted by 12 degrees, the widest band of 2500 by 1700 reaches about 1400 to each side, so at
    /// 2600 its near edge is still some 1200 from the middle.
    /// </summary>
    const float OffScreenX = 2600, Tilt = -12;

    // A state with speed 0 doesn't advance by itself: the timeline sets its time.
    static readonly StateMachine slow = new StateMachine("Bout end").State(Crossing, Bands(1).Scale("Safe/Area/Star", (.2f, .01f), (.45f, 1.1f, Ease.Back), (.55f, 1.1f), (.75f, .01f)), speed: 0);
    /// <summary>
    /// A single key of .01 keeps the star tiny for the whole clip.
    /// </summary>
    static readonly StateMachine fast = new StateMachine("Fast wipe").State(Crossing, Bands(1).Scale("Safe/Area/Star", (0, .01f)), speed: 0);

    [Template("Prefabs/Arena/BoutEndTransition")]
    static void BoutEnd(TemplateNode node) => Build(node, slow, length: .95f);

    [Template("Prefabs/Arena/TransitionWipeFast")]
    static void WipeFast(TemplateNode node) => Build(node, fast, length: .6f);

    /// <summary>
    /// The keys scale with the length: at 1, the bands arrive at .42, rest until .55 and are gone
    /// at 1.
    /// </summary>
    static Clip Bands(float length) => new Clip(length)
        .Move("Safe/Area/Bands", (0, new Vector2(-OffScreenX, 0)), (.42f * length, 0, Ease.Linear), (.55f * length, 0), (length, new Vector2(OffScreenX, 0), Ease.Linear));

    static void Build(TemplateNode node, StateMachine machine, float length)
    {
        node.Canvas(ScreenLayer.Stage, order: 1);
        node.Add<CanvasGroup>(static group => (group.Interactable, group.BlocksRaycasts) = (false, false));
        var area = node.Child("Safe").KeepInSafeArea().Child("Area").StretchingArea(0, 0, ScreenInfo.CanvasWidth, BattleLayout.BattlefieldHeight);
        area.Add<RectMask>();
        var bands = area.Child("Bands").Fill();
        // Widest first, so each later band leaves an edge of the one before: 40 of Ink, then 80 of
        // Amber at each side.
        Band("Ink", 2500, Palette.Ink);
        Band("Amber", 2420, Palette.Amber);
        Band("Violet", 2260, Palette.ConsoleTop);
        var streaks = bands.Child("Streaks").Rect(Anchor.Center, 0, 0, 2000, 2000).Picture("kit/planets/travel_streaks");
        (streaks.Material, streaks.Color, streaks.RaycastTarget) = (Material.Additive, Color.White.WithAlpha(.45f), false);
        area.Child("Star").Rect(Anchor.Center, 0, 0, 360, 360).Picture("kit/fx/impact");
        node.Add<Animator>(animator => animator.Machine = machine);
        // The hit fills the second half: .475 to .95 for the bout's end, .3 to .6 for the fast
        // wipe.
        node.Add<TimelineDirector>(director => director.Asset = new ShotScript("Transition", length)
            // The hit marks the point at which the bands hide the fight.
            .Hit(length * .5, length).Move(0, length, Crossing).Timeline);
        node.Add<TimelineSequencer>();
        node.Add<TransitionShot>();

        void Band(string name, float width, Color color)
        {
            var band = bands.Child(name).Rect(Anchor.Center, 0, 0, width, 1700);
            band.Transform.LocalEulerAngles = new(0, 0, Tilt);
            band.Flat(color).RaycastTarget = false;
        }
    }
}
