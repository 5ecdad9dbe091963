/*
 * Checks the numbers, words and gauges that pop up above fighters. The constructor loads a duel
 * with part of the HUD and waits until it has begun, so each test starts without popups. The tests
 * then trigger popups through the fighter, the combat system, a buff or a factory, advance the
 * world by exact times, and read text, position and scale from the popups in the scene. Many
 * expectations depend on these times, because popups are queued, rise and disappear on their own.
 */
using System.Collections;
using Vell.App.Debug;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;

namespace Vell.Tests.Battle;

public sealed class PopupTests : IDisposable
{
    /// <summary>In units of the canvas.</summary>
    const float LetterHeight = 60;

    /// <summary>
    /// The test framework creates a new instance of this class for each test case, so world, scene
    /// and popups are not shared between tests.
    /// </summary>
    readonly TestWorld test = new();
    readonly Scene scene;
    readonly VellCombatSystem combat;

    public PopupTests()
    {
        // The scene must be registered before it can be loaded by its name.
        test.World.Scenes.Register(DuelScene.Definition);
        // The duel has no HUD. Popups need this part of it, because they rise in another way while the HUD is hidden.
        scene = test.World.Scenes.Load(DuelScene.Name, container => container.Bind<TileBackingUI>().ToComponentOfTemplate(TileBackingUI.Template).Single());
        var duel = scene.Find<Duel>()!;
        while (!duel.HasBegun) test.Step();
        test.RunSeconds(5);
        combat = duel.CombatSystem;
        // Many tests take Popups[0] as the popup that they have just caused, which needs an empty
        // start.
        Assert.Empty(Popups);
    }

    /// <summary>
    /// Looked up on each use, so it is the fighter that is active on the right side at that moment.
    /// </summary>
    VellCharacterBattleController Fighter => combat.GetCharacterControllerForSide(Side.Right);

    /// <summary>All numbers and words that are shown above fighters, the oldest first.</summary>
    List<ClashUIHealthNumberManager> Popups => [.. scene.Roots.SelectMany(root => root.GetAllInChildren<ClashUIHealthNumberManager>())];
    T Resolve<T>() where T : class => scene.Container.Resolve<T>();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Numbers_of_simultaneous_hits_appear_one_after_the_other_and_do_not_overlap()
    {
        // The next number appears .2 seconds after the previous one.
        for (int i = 1; i <= 3; i++) Fighter.WasHit(i * 111, animate: false);
        // All three hits came in the same frame, but the second and third numbers still wait for
        // their turn.
        Assert.Single(Popups);
        test.RunSeconds(.3);
        Assert.Equal(["-111", "-222"], Popups.Select(GetText));
        // By now .65 seconds have passed. The third number came after about .4 seconds, and the
        // first one has not disappeared yet.
        test.RunSeconds(.35);

        var heights = Popups.ConvertAll(popup => popup.GetInChildren<WorldUIText>()!.Transform.Position.Y);
        Assert.Equal(3, heights.Count);
        // The positions are in world space, so the letter height is converted from canvas units
        // with the scale of the popup.
        float letterHeight = LetterHeight * Popups[0].Transform.LossyScale.Y;
        // The oldest number has risen for the longest time and is the highest, so the heights
        // decrease along the list.
        Assert.True(heights[0] - heights[1] > letterHeight && heights[1] - heights[2] > letterHeight);
        test.RunSeconds(2);
        Assert.Empty(Popups);
    }

    [Fact]
    public void Healing_numbers_and_the_words_above_them_keep_their_distance()
    {
        const float GapBelowWord = 15;
        Fighter.WasHealed(100);
        test.RunSeconds(.25);
        Fighter.DisplayText("Charged", normalizedSize: .5f, Color.White, Color.White);
        test.RunSeconds(.1);
        // The pattern also requires exactly two popups. Their distance must exceed 60 + 15 = 75
        // canvas units.
        Assert.True(GetAscendingHeights() is [var number, var word] && word - number > LetterHeight + GapBelowWord);

        // Lets the first two popups disappear, so that the second half of the test sees nothing
        // but its own three.
        test.RunSeconds(2);
        Fighter.WasHealed(100);
        test.RunSeconds(.1);
        Fighter.DisplayText("Charged", normalizedSize: .5f, Color.White, Color.White);
        test.RunSeconds(.2);
        Fighter.WasHealed(200);
        test.RunSeconds(.25);
        // Each new popup pushes the earlier ones up.
        Assert.True(GetAscendingHeights() is [var lowest, var middle, var highest] && middle - lowest > LetterHeight && highest - middle > LetterHeight);

        // Divides by the scale to get canvas units, which can be compared with LetterHeight.
        // Sorting makes the result independent of the order in which the popups were created.
        List<float> GetAscendingHeights() => [.. Popups.Select(static popup => popup.GetInChildren<WorldUIText>()!.text.Transform.Position.Y / popup.Transform.LossyScale.Y).Order()];
    }

    /// <summary>
    /// The first word appears at 0 seconds, the hit at .55 and the second word at .7. At 1.1
    /// seconds the first word must be gone, while the number, then .55 seconds old, must still be
    /// there at more than half its size.
    /// </summary>
    [Fact]
    public void A_damage_number_is_not_cut_short_by_a_new_word_if_the_word_above_it_is_leaving()
    {
        Fighter.DisplayText("Charged", normalizedSize: .5f, Color.White, Color.White);
        test.RunSeconds(.55);
        Fighter.WasHit(500, animate: false);
        test.RunSeconds(.15);
        Fighter.DisplayText("Sturdy", normalizedSize: .5f, Color.White, Color.White);
        test.RunSeconds(.4);
        Assert.Equal(["-500", "Sturdy"], Popups.Select(GetText));
        // A number that is cut short shrinks to nothing.
        Assert.True(Popups[0].healthNumberPanel.LocalScale.X > .5f);
    }

    [Fact]
    public void A_large_damage_number_keeps_clear_of_the_margin_with_the_controls()
    {
        const float Margin = 280;
        scene.Find<DamageNumbersCanvas>()!.LeftMargin = Margin;
        // Uses the left fighter, whose numbers are near the margin. The modifier enlarges the
        // number, so that it needs more room.
        combat.GetCharacterControllerForSide(Side.Left).WasHit(575, animate: false, modifier: 1.5f);
        test.RunSeconds(.3);
        var label = Popups[0].GetInChildren<WorldUIText>()!.text;
        var screen = (UIRect)Popups[0].Transform.Parent!;
        // The label is centred, so its left edge is half its width to the left of its origin. The
        // point goes through world space into the space of the canvas, and subtracting the left
        // side of the canvas rectangle below gives the distance from the edge of the screen.
        float leftEdge = screen.ToLocal(label.Transform.ToWorld(new(-label.PreferredSize.X / 2, 0, 0))).X;
        // The number begins beside the margin, and not much further to the right.
        Assert.InRange(leftEdge - screen.Rect.X, Margin - 1, 400);
    }

    [Fact]
    public void A_hit_without_damage_appears_at_the_height_of_numbers_and_not_of_words()
    {
        // Words now stay far below the upper edge, unlike numbers.
        scene.Find<DamageNumbersCanvas>()!.WordsTop = 900;
        Assert.Equal(HeightOf(1), HeightOf(0), tolerance: 1);

        float HeightOf(int damage)
        {
            Fighter.WasHit(damage, animate: false);
            test.RunSeconds(.3);
            float height = Popups[0].GetInChildren<WorldUIText>()!.Transform.Position.Y;
            // Waits until this popup is gone. Otherwise Popups[0] would still be the old one in
            // the next call.
            test.RunSeconds(2);
            return height;
        }
    }

    [Fact]
    public void A_damage_number_does_not_fall_back_after_a_long_frame()
    {
        Fighter.WasHit(1, animate: false);
        test.Step(2);
        var number = Popups[0].GetInChildren<WorldUIText>()!.Transform;
        // A long frame, then a very short one.
        test.World.Frame(.05);
        // Read after the long frame, so the comparison covers the short frame alone.
        float height = number.Position.Y;
        test.World.Frame(.001);
        Assert.True(number.Position.Y >= height);
    }

    /// <param name="modifier">
    /// The factor by which buffs have changed the damage. The size changes if it differs from 1 by more than .005, and the icon appears from .8 down.
    /// </param>
    [Theory]
    [InlineData(1, 1.5f, "-40")]
    [InlineData(1.006f, 2, "-40")]
    [InlineData(.99f, 1, "-40")]
    [InlineData(.5f, 1, "<sprite name=\"kit/icons/boost_guard\">-40")]
    public void Damage_numbers_are_larger_for_stronger_hits_and_have_an_icon_for_weaker_ones(float modifier, float expectedScale, string expectedText)
    {
        // A modifier of 1.006 is .006 above 1 and enlarges the number, while .99 is .01 below and
        // makes it smaller. Only .5 is low enough for the icon. The text stays at 40 in all cases,
        // because the modifier describes damage that has already been changed and is not applied
        // again.
        Fighter.WasHit(40, animate: false, modifier);

        Assert.Equal(expectedScale, Popups[0].GetInChildren<WorldUIText>()!.Transform.LocalScale.X);
        Assert.Equal(expectedText, GetText(Popups[0]));
    }

    [Fact]
    public void The_outline_colour_of_damage_numbers_comes_from_the_colour_table()
    {
        const string CustomTable = """{ "type": "ColourTableScriptable", "damagedBaseMaterial": { "OutlineColor": "#102030" } }""";
        test.World.Resources.Mount(new TestContent(("Own.json", CustomTable)));
        // Takes over a single material from the custom table, so the other colours stay as they
        // are. This has to happen before the hit that creates the popup.
        Resolve<GameConstantsScriptable>().ColourTable.damagedBaseMaterial = test.World.Resources.Load<ColourTableScriptable>("Own").damagedBaseMaterial;
        Fighter.WasHit(1, animate: false);
        Assert.Equal(Color.FromHex("#102030"), Popups[0].GetInChildren<WorldUIText>()!.text.Look!.OutlineColor);
    }

    [Fact]
    public void A_dodged_hit_shows_the_word_Missed()
    {
        // Dodges every hit.
        Fighter.StatAugmentations.Add(new(Stat.Dodge, 1));
        combat.TakeDamage(Side.Right, 10, animate: false);
        // Exactly one popup may exist, so no damage number accompanies the word.
        Assert.Equal("Missed!", GetText(Assert.Single(Popups)));
    }

    [Fact]
    public void A_word_that_appears_late_in_a_frame_starts_small_and_not_at_full_size()
    {
        scene.Find<Duel>()!.StartRoutine(GiveBuff());
        while (Popups.Count == 0) test.Step();
        // Checked right after the step in which the word appears, before another frame could
        // correct its size.
        Assert.True(Popups[0].GetInChildren<WorldUIText>()!.text.Transform.LocalScale.X < .5f);

        IEnumerator GiveBuff()
        {
            // Coroutines continue after the frame callbacks of all components.
            yield return null;
            Resolve<BuffManager>().SpawnBuff(Side.Right, Fighter.Stats, test.World.Resources.Load<SceneObject>("Templates/Buffs/upper_hand"));
        }
    }

    [Fact]
    public void Popups_of_a_fighter_outside_the_screen_stay_within_the_middle_of_the_screen()
    {
        // Damage numbers start in the middle 65 % of the screen and end in its middle 95 %, plus the 250 units that they rise.
        Fighter.Transform.LocalPosition = new(500, -500, 0);
        Fighter.WasHit(1, animate: false);

        var area = ((UIRect)Popups[0].Transform.Parent!).Rect;
        var (start, finish) = (Popups[0].start, Popups[0].finish);
        // Measured from the centre as a share of the width. The middle 65 % reaches .325 to either
        // side, and the middle 95 % reaches .475.
        Assert.Equal(.65f / 2, (start.X - area.Center.X) / area.Width, .001f);
        Assert.Equal(-.65f / 2, (start.Y - area.Center.Y) / area.Height, .001f);
        Assert.Equal(.95f / 2, (finish.X - area.Center.X) / area.Width, .001f);
        // The end point is limited first and raised afterwards, so the 250 units are subtracted
        // before the comparison.
        Assert.Equal(-.95f / 2, (finish.Y - 250 - area.Center.Y) / area.Height, .001f);
    }

    [Fact]
    public void Without_the_HUD_popups_rise_in_world_space_and_keep_their_size_on_the_screen()
    {
        // Held until the end of the test, because the HUD must stay hidden while the popup is
        // created and measured.
        using var hideLens = Resolve<TileBackingUI>().RequestHideHUD(HUDHideMode.HidingAll);
        Fighter.WasHealed(5);

        var popup = Popups[0];
        Assert.Equal(6.5f, popup.finish.Y - popup.start.Y, .001f);
        // Popups have a scale of 1.5 on the HUD, and are 1.5 times as large in world space.
        Assert.Equal(1.5f * 1.5f, popup.GetInChildren<WorldUIText>()!.Transform.LocalScale.X);
        var camera = Resolve<MatchCameraProvider>().CombatCamera;
        camera.FieldOfView = 60;
        // The field of view changes after the popup has appeared, so this step must adapt the
        // scale to it.
        test.Step();
        float distance = Vector3.Distance(camera.Transform.Position, popup.Transform.Position);
        // Height of the area that the camera sees at this distance. With 60 degrees and a distance
        // of 10 it is 2 * 10 * .577 = 11.5, which gives a scale of about .0058.
        float visibleHeight = 2 * distance * MathF.Tan(camera.FieldOfView / 2 * MathF.PI / 180);
        // As large as on a canvas that is 2000 units high.
        Assert.Equal(visibleHeight / 2000, popup.Transform.LocalScale.X, .001f);
    }

    [Fact]
    public void Popups_move_and_disappear_even_while_game_time_stands_still()
    {
        Fighter.WasHit(1, animate: false);
        test.World.Time.Scale = 0;
        // Keeps the popup itself, since it will no longer be in the list when the test asks
        // whether it is alive.
        var popup = Popups[0];
        test.RunSeconds(.3);
        // The popup has reached its end point after .3 seconds of real stepping, although the time
        // scale is 0.
        Assert.Equal(popup.finish, popup.Transform.LocalPosition);
        test.RunSeconds(.7);
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void Damage_numbers_requested_while_numbers_are_hidden_are_never_shown()
    {
        // A separate display for the same fighter, so the lens hides the numbers of this display.
        var display = Resolve<VellNumberDisplay.Factory>().Create(Fighter);
        var hideLens = display.RequestHideNumbers();
        display.CreateDamageNumber(amount: 1, modifier: 1, VellTextDisplayType.DamageSelf);
        hideLens.Finish();
        // Long enough for a number that was merely postponed to appear. The request must have been
        // dropped instead.
        test.RunSeconds(.5);
        Assert.Empty(Popups);
    }

    /// <summary>
    /// A value of 2.5 splits into 2 whole charges and a gauge at .5. With .4 there is no whole
    /// charge, so the text is empty and the gauge shows all of it.
    /// </summary>
    [Theory]
    [InlineData(2.5f, HealthEffectType.Heal, "2", .5f)]
    [InlineData(2.5f, HealthEffectType.Damage, "", .5f)]    // lost, not gained
    [InlineData(.4f, HealthEffectType.Heal, "", .4f)]
    public void A_stamina_popup_shows_whole_charges_gained_as_a_number_and_the_rest_as_a_gauge(
        float value, HealthEffectType type, string expectedText, float expectedFill)
    {
        var canvas = Resolve<DamageNumbersCanvas>();
        // Creates the popup directly with the factory and without a fighter, so start and end are
        // both the origin.
        Resolve<ClashUIHealthNumberManager.Factory>().CreateStaminaCompOneShot(canvas.DisposableContentContainer, start: default, end: default, value, normalizedSize: 0, type);

        var stamina = Popups[0].GetInChildren<WorldUIStaminaComp>()!;
        Assert.Equal(expectedText, stamina.text.Text);
        Assert.Equal(expectedFill, stamina.fillHandle.FillAmount, tolerance: .0005f);
        // Behind the gauge, the last full charge is shown in its colour, or black if there is none.
        Assert.Equal(value < 1, stamina.backgroundHandle.Color == Color.Black);
        test.RunSeconds(1);
        Assert.Empty(Popups);
    }

    [Fact]
    public void The_debug_panel_can_be_opened_and_can_damage_freeze_and_kill_a_team()
    {
        var panel = scene.Find<VellCombatDebug>()!;
        Assert.False(panel.Object.IsActive);
        scene.Find<CombatDebugUI>()!.DebugButtonPressed();
        Assert.True(panel.Object.IsActive);

        var enemy = panel.Object.GetAllInChildren<VellCombatDebugUI>().Single(team => team.team == Side.Right);
        var health = combat.RightTeamFacade.CombatTeam.TeamHealth;
        // Takes a quarter of the health.
        enemy.Damage();
        // Whole-number division, so a remainder of the health is dropped.
        Assert.Equal(health.WholeValue / 4, health.MissingValue);
        // Each call freezes or releases the health, so it is frozen after the third one.
        for (int i = 0; i < 3; i++) enemy.GodMode();
        enemy.Kill();
        // The health is frozen, so Kill changes nothing and the quarter from before is still what
        // is missing.
        Assert.Equal(health.WholeValue / 4, health.MissingValue);
        // The fourth call releases the health again, so that the next Kill takes effect.
        enemy.GodMode();
        enemy.Kill();
        Assert.Equal(0, health.CurrentValue.Current);
    }

    /// <summary>
    /// Returns the raw text, including the minus sign of damage and the tag of an icon.
    /// </summary>
    static string GetText(ClashUIHealthNumberManager popup) => popup.GetInChildren<WorldUIText>()!.text.Text;
}
