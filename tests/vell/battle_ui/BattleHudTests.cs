/*
 * Checks how the battle HUD reacts to lenses, taps, keys, lost focus, meters and health. xUnit
 * creates a new instance of the class for each test, so no test sees the fight of another, and
 * Dispose ends that fight. A typical test requests a lens or sends input, lets time pass with
 * RunSeconds and then reads the state of the controls. Assertions directly after an action check
 * what must happen at once, while those after RunSeconds leave time for animations. A lens keeps
 * its effect until it is finished or disposed, so the order in which lenses end is part of several
 * tests.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Presentation;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Tests.BattleUi;

public sealed class BattleHudTests : IDisposable
{
    readonly HudFight fight = new();

    public void Dispose() => fight.Dispose();

    [Fact]
    public void Several_HUD_lenses_apply_together_and_end_independently()
    {
        var hideLens = fight.HUD.RequestBattleHUDPieceLens(new() { hideAbilityDoor01 = true, hideHealthBarAI = true });
        // Both fields mean the door of the first ability. For highlights, the swap door is number 1.
        using var highlightLens = fight.HUD.RequestBattleHUDPieceLens(new() { highlightAbilityDoor2 = true, disableAbilityDoor01 = true });
        // Both lenses concern this door: the first hides it and the second disables it.
        var door = fight.Door(0);
        Assert.False(fight.IsOpen(door));
        // An invisible cover keeps taps from the disabled door.
        Assert.True(door.invisibleDisable.Object.IsActive);
        // "Burst" stands for health in the names of the health bar's fields.
        Assert.Equal(0, fight.Health(Side.Right).burstDisableHandle!.Alpha);
        // Neither lens names the player's health bar or the second door, so both must stay as they
        // were.
        Assert.Equal(1, fight.Health(Side.Left).burstDisableHandle!.Alpha);
        Assert.True(fight.IsOpen(fight.Door(1)));

        // Ending this lens opens the door at once, although the other lens still disables it.
        // Being open and being usable are thus separate states.
        hideLens.Finish();
        Assert.True(fight.IsOpen(door));
        // The finger points at the highlighted door.
        Assert.Single(fight.All<PointyFinger>());
    }

    [Fact]
    public void Escape_opens_and_closes_the_pause_unless_the_pause_button_is_hidden()
    {
        var pause = fight.Resolve<PausePanel>();
        using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true }))
        {
            fight.Press(Key.Escape);
            Assert.True(pause.ModalFullyClosed.Current);
            Assert.Equal(0, fight.HUD.pauseGroup.Alpha);
            Assert.False(fight.HUD.pauseGroup.Interactable);
        }
        // The panel stops counting as fully closed as soon as it begins to open, so no time has to
        // pass before the check. In the other direction the value becomes true only when the
        // closing is over, hence the wait after the second key press.
        fight.Press(Key.Escape);
        Assert.False(pause.ModalFullyClosed.Current);

        fight.RunSeconds(1);
        fight.Press(Key.Escape);
        fight.RunSeconds(1);
        Assert.True(pause.ModalFullyClosed.Current);
        // The HUD keeps its own paused state in its animator, which must be reset together with
        // the panel.
        Assert.False(fight.HUD.PanelAnimator.GetBool(BattleHUD.IsPausedParameter));
    }

    [Fact]
    public void The_fight_pauses_when_the_window_loses_focus_or_as_soon_as_it_can_afterwards()
    {
        var pause = fight.Resolve<PausePanel>();
        fight.LoseFocus();
        Assert.False(pause.ModalFullyClosed.Current);
        fight.RunSeconds(1);
        // Closes the pause again, so that the next case starts from a running fight.
        fight.Press(Key.Escape);
        fight.RunSeconds(1);
        Assert.True(pause.ModalFullyClosed.Current);

        // The fight can't be paused while the pause button is hidden.
        using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true })) fight.LoseFocus();
        // The focus was lost while the button was hidden, and the lens ended right after that. The
        // pause has to be remembered and must open within this tenth of a second.
        fight.RunSeconds(.1f);
        Assert.False(pause.ModalFullyClosed.Current);
        fight.RunSeconds(1);
        fight.Press(Key.Escape);
        fight.RunSeconds(1);

        // A tap or a key press shows that the player is back, so the fight isn't paused afterwards.
        foreach (var playerInput in (Action[])[() => fight.Tap(fight.Door(0)), () => fight.Press(Key.Escape)])
        {
            using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true }))
            {
                fight.LoseFocus();
                // The input comes while the button is still hidden. Escape can't open the pause
                // here, so it only serves as a sign of the player, just like the tap.
                playerInput();
            }
            fight.RunSeconds(.1f);
            // The remembered pause must have been dropped. Otherwise it would open now that the
            // lens has ended, as it did in the case before the loop.
            Assert.True(pause.ModalFullyClosed.Current);
        }
    }

    [Fact]
    public void A_fight_without_a_pause_button_stops_only_while_the_window_has_no_focus()
    {
        var muteLenses = fight.Resolve<AudioPlayer>().GameplayVolLensManager;
        // Held until the end of the test, so the pause panel can't be what stops the fight.
        using var noPause = fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true });
        fight.LoseFocus();
        // Time stands still and a lens mutes the battle's sounds directly after the loss of focus.
        // A tenth of a second later both effects must be gone.
        Assert.Equal((0, true), (fight.World.Time.Scale, muteLenses.AnyLensesExist()));
        fight.RunSeconds(.1f);
        Assert.Equal((1, false), (fight.World.Time.Scale, muteLenses.AnyLensesExist()));
        Assert.True(fight.Resolve<PausePanel>().ModalFullyClosed.Current);
    }

    [Fact]
    public void The_promise_of_the_shutter_resolves_when_it_is_fully_closed_or_open()
    {
        // The shutter that covers the tiles is called TileDoor. GetTileDoor returns a promise for its end position.
        var shutterLens = fight.HUD.RequestTileDoor();
        // Requested while the shutter has only just begun to move. The promise must still be
        // pending after 0.1 seconds and resolved after 1.1 seconds in total.
        var closingPromise = fight.HUD.GetTileDoor(closed: true);
        fight.RunSeconds(.1f);
        Assert.True(closingPromise.IsPending());
        fight.RunSeconds(1);
        Assert.True(closingPromise.IsResolved());

        shutterLens.Finish();
        var openingPromise = fight.HUD.GetTileDoor(closed: false);
        fight.RunSeconds(1.5f);
        Assert.True(openingPromise.IsResolved());
    }

    [Fact]
    public void The_HUD_settled_dispatcher_fires_once_when_all_controls_have_come_to_rest()
    {
        // Hiding the doors and letting them return sets the HUD in motion, so the dispatcher
        // starts its wait while the controls haven't come to rest.
        var hideLens = fight.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors);
        fight.RunSeconds(1);
        hideLens.Finish();
        var script = new SceneObject("Script");
        script.Add<Responder>();
        script.Add<OnBattleHUDSettledDispatcher>();
        // Count has to be read from the copy, because the copy is what runs in the fight. The
        // template only describes it.
        var responder = fight.Resolve<Instantiator>().Copy(script).Get<Responder>()!;
        fight.RunSeconds(.3f);
        Assert.Equal(0, responder.Count);
        // Long enough for the controls to settle and for many more frames after that, in which the
        // dispatcher must not fire again.
        fight.RunSeconds(2);
        Assert.Equal(1, responder.Count);

        // Each time the dispatcher is enabled, it waits again. If it is disabled while the shutter closes, it doesn't fire when the shutter has closed.
        using var shutterLens = fight.HUD.RequestTileDoor();
        var dispatcher = responder.Get<OnBattleHUDSettledDispatcher>()!;
        // Turning it off and on starts a new wait, this time during the closing of the shutter
        // that was just requested.
        dispatcher.Enabled = false;
        dispatcher.Enabled = true;
        fight.RunSeconds(.1f);
        dispatcher.Enabled = false;
        fight.RunSeconds(1);
        Assert.Equal(1, responder.Count);
        // The shutter is at rest by now, so the new wait is over almost at once and the count goes
        // from 1 to 2.
        dispatcher.Enabled = true;
        fight.RunSeconds(.1f);
        Assert.Equal(2, responder.Count);
    }

    [Fact]
    public void Several_ability_doors_that_are_full_play_each_of_their_sounds_only_once()
    {
        // Fills the meters in the same frame, the case in which the sounds of several doors would
        // otherwise overlap.
        foreach (var meter in fight.Abilities.AbilityMeters) meter.AddValue(meter.WholeValue);
        fight.RunSeconds(.1f);
        Assert.Equal(1, CountPlaying("ability_fill"));
        Assert.Equal(1, CountPlaying("ready_loop"));

        // One door is empty now, but the others are still full, so the shared loop has to go on.
        fight.Abilities.AbilityMeters[0].SetValue(0);
        fight.RunSeconds(3);
        Assert.Equal(1, CountPlaying("ready_loop"));
        // The doors leave the screen and return.
        fight.HUD.BottomHUDOut.ApplyBool(true);
        fight.RunSeconds(1);
        Assert.Equal(0, CountPlaying("ready_loop"));
        fight.HUD.BottomHUDOut.ApplyBool(false);
        fight.RunSeconds(1);
        Assert.Equal(1, CountPlaying("ready_loop"));
        // The loop may end only when no full door is left.
        foreach (var meter in fight.Abilities.AbilityMeters) meter.SetValue(0);
        fight.RunSeconds(.1f);
        Assert.Equal(0, CountPlaying("ready_loop"));

        // Counts voices that are still playing, so a sound that has finished no longer matters.
        int CountPlaying(string name) => fight.World.Sound.Voices.Count(voice => voice.IsAlive && voice.Clip.Name == "audio/effects/" + name);
    }

    [Fact]
    public void The_cover_over_the_top_of_the_screen_stays_until_its_last_lens_ends()
    {
        var firstLens = fight.HUD.RequestBlackOutTop();
        using (fight.HUD.RequestBlackOutTop())
        {
            // The older lens ends first. The cover must not depend on the lens that created it,
            // but on whether one is left.
            firstLens.Finish();
            Assert.True(fight.HUD.blackOutTop[0].IsActive);
        }
        Assert.False(fight.HUD.blackOutTop[0].IsActive);
    }

    [Fact]
    public void The_ability_button_dispatcher_fires_for_taps_on_its_own_door_while_it_is_enabled()
    {
        var script = new SceneObject("Script");
        script.Add<Responder>();
        // Index 1 is the second door, so of the two taps below only the one on Door(1) counts.
        script.Add<OnBattleHUDAbilityButtonDispatcher>().abilityIndex = 1;
        var dispatcher = fight.Resolve<Instantiator>().Copy(script).Get<OnBattleHUDAbilityButtonDispatcher>()!;
        var responder = dispatcher.Get<Responder>()!;
        fight.RunSeconds(.1f);
        fight.Tap(fight.Door(0));
        fight.Tap(fight.Door(1));
        Assert.Equal(1, responder.Count);

        // The tap on the disabled dispatcher must be neither counted nor made up for later. With
        // the earlier tap and the last one, the count is 2.
        dispatcher.Enabled = false;
        fight.Tap(fight.Door(1));
        dispatcher.Enabled = true;
        fight.Tap(fight.Door(1));
        Assert.Equal(2, responder.Count);
    }

    [Fact]
    public void A_tap_on_an_ability_door_uses_the_ability_only_if_it_is_full_and_not_disabled()
    {
        var (door, meter) = (fight.Door(0), fight.Abilities.AbilityMeters[0]);
        var usedAbilities = new List<(Side Side, int Index)>();
        fight.Abilities.OnAbilityUse += (side, _, abilityIndex) => usedAbilities.Add((side, abilityIndex));
        // One point short of full: the tap must not use the ability, nor cost any of the charge.
        meter.SetValue(meter.WholeValue - 1);
        fight.Tap(door);
        Assert.Empty(usedAbilities);
        Assert.Equal(meter.WholeValue - 1, meter.CurrentValue.Current);

        meter.AddValue(1);
        Assert.True(fight.Glows(door));
        // The picture of the door takes a moment to fill up, but the ability can be used at once.
        Assert.True(door.abilityBar.FillAmount < 1);
        fight.Tap(door);
        Assert.Equal([(Side.Left, 0)], usedAbilities);
        // Using the ability empties its meter, which also ends the glow.
        Assert.Equal(0, meter.CurrentValue.Current);
        Assert.False(fight.Glows(door));

        meter.AddValue(meter.WholeValue);
        using (fight.HUD.RequestBattleHUDPieceLens(new() { disableAbilityDoor01 = true })) fight.Tap(door);
        // The list still holds just the use from before, and the door still glows because a
        // refused tap keeps the charge.
        Assert.Single(usedAbilities);
        Assert.True(fight.Glows(door));
    }

    [Fact]
    public void A_tap_on_a_door_that_is_not_full_shows_which_tiles_fill_it()
    {
        var hint = fight.HUD.doorHint;
        fight.Tap(fight.Door(1));
        Assert.Contains("kit/tiles/base_ability2", hint.tiles.Text);
        Assert.True(hint.animator.GetBool(DoorHint.IsShownParameter));

        // A second tap replaces the text of the hint at once. The hint is still shown 4 seconds
        // after this tap and gone after 5.
        fight.Tap(fight.All<VellAlienSwapUI>()[0]);
        Assert.Contains("kit/tiles/base_relic", hint.tiles.Text);
        // Long enough to read three lines.
        fight.RunSeconds(4);
        Assert.True(hint.animator.GetBool(DoorHint.IsShownParameter));
        fight.RunSeconds(1);
        Assert.False(hint.animator.GetBool(DoorHint.IsShownParameter));
    }

    [Fact]
    public void The_ability_doors_belong_to_the_alien_that_currently_fights()
    {
        fight.Battle.Charge(2, fraction: 1);
        var thirdDoor = fight.Door(2);
        Assert.True(fight.IsOpen(thirdDoor));

        // The alien with index 2 has only two stars, so it doesn't have its last ability yet.
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 2);
        Assert.False(fight.IsOpen(thirdDoor) || fight.Glows(thirdDoor));
        // The charge given at the start must survive the change to another alien and back, since
        // nothing charges the ability again.
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 0);
        Assert.True(fight.IsOpen(thirdDoor) && fight.Glows(thirdDoor));
    }

    [Fact]
    public void Ability_doors_also_fill_while_they_are_hidden()
    {
        var door = fight.Door(0);
        using (fight.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors))
        {
            fight.RunSeconds(1);
            Assert.False(door.IsActiveAndEnabled);
            // The door is inactive at this moment and can't follow its meter, so it has to catch
            // up when it returns.
            fight.Battle.Charge(0, fraction: 1);
        }
        fight.RunSeconds(1);
        Assert.True(door.IsActiveAndEnabled && fight.Glows(door));
        Assert.Equal(1, door.abilityBar.FillAmount);
    }

    [Fact]
    public void The_health_bar_drops_at_once_while_its_number_counts_down()
    {
        var bar = fight.Health(Side.Left);
        // Read from the text before the health changes, so the expected numbers below don't depend
        // on the alien's stats.
        int fullHealth = int.Parse(bar.burstHealth.Text);
        fight.Battle.SetHealth(Side.Left, .6f);
        fight.RunSeconds(.05f);
        // The animation of the bar goes from full to empty, so its time is the share of health that is missing.
        Assert.Equal(1 - .6f, bar.burstAnimator.NormalizedTime(0), .01f);
        // The number must have begun to fall but not yet be near its goal. With a full health of
        // 1000, it may show 620 to 999 on its way to 600.
        Assert.InRange(int.Parse(bar.burstHealth.Text), fullHealth * .62f, fullHealth - 1);
        fight.RunSeconds(2);
        Assert.Equal(fullHealth * .6f, int.Parse(bar.burstHealth.Text), 1f);

        // While the bar grows, it has another colour.
        fight.Battle.SetHealth(Side.Left, .8f);
        Assert.Same(bar.burstBarSpriteIncrease, bar.burstBarImageMain.Sprite);
        fight.RunSeconds(2);
        Assert.Same(bar.burstBarSpriteMain, bar.burstBarImageMain.Sprite);
    }

    /// <summary>
    /// The two values lie just on either side of the limit of 0.2.
    /// </summary>
    [Theory]
    [InlineData(.19f, true)]
    [InlineData(.21f, false)]
    public void The_health_bar_shows_an_alarm_below_a_fifth_of_full_health(float health, bool showsAlarm)
    {
        fight.Battle.SetHealth(Side.Right, health);
        Assert.Equal(showsAlarm, fight.Health(Side.Right).burstAnimator.GetBool(HealthBar.IsDireParameter));
    }

    [Fact]
    public void The_icon_of_an_enemy_ability_disappears_when_the_ability_is_used_and_the_others_stay()
    {
        // Each icon's animation shows by which fraction its ability is charged.
        var (olderAbility, newerAbility) = (fight.Battle.QueueEnemyAbility(.2f), fight.Battle.QueueEnemyAbility(.5f));
        Assert.Equal(2, fight.All<EnemyAbilityQueueVisualization>().Count);
        // Resolves the newer ability first, so the icon that remains must be the older one with
        // 0.2.
        newerAbility.Resolve();
        fight.RunSeconds(1);
        var remaining = Assert.Single(fight.All<EnemyAbilityQueueVisualization>());
        Assert.Equal(.2f, remaining.animator.NormalizedTime());

        // The icon is reused, and the finished ability must no longer move it.
        var nextAbility = fight.Battle.QueueEnemyAbility(.3f);
        // A late update from the resolved ability: if its old icon still listened to it, the icon
        // would show 0.4 instead of 0.3.
        newerAbility.UpdateTimeElapsed(.4f);
        Assert.Equal([.2f, .3f], fight.All<EnemyAbilityQueueVisualization>().Select(icon => icon.animator.NormalizedTime()));
        nextAbility.Resolve();
        olderAbility.Resolve();
        fight.RunSeconds(1);
        Assert.Empty(fight.All<EnemyAbilityQueueVisualization>());
    }

    [Fact]
    public void Particles_show_that_the_enemy_is_slowed_or_silenced()
    {
        var queue = fight.All<EnemyAbilityQueue>()[0];
        fight.Battle.ToggleSlow();
        fight.Battle.ToggleSilence();
        Assert.True(queue.chargeRateDecreaseParticle.IsActive && queue.silenceParticle.IsActive);
        // The second calls end both effects. The lens then raises the enemy's charging speed from 1 to 1.5.
        fight.Battle.ToggleSlow();
        fight.Battle.ToggleSilence();
        // A speed above normal must not be taken for a slowdown just because it differs from 1.
        using (fight.Resolve<VellCombatSystem>().EnemyCharacterBattleController.RequestEnergyModificationLens(amount: .5f))
            Assert.False(queue.chargeRateDecreaseParticle.IsActive || queue.silenceParticle.IsActive);
    }

    [Fact]
    public void A_team_portrait_stays_empty_if_the_hero_has_no_figure()
    {
        var face = fight.World.Scenes.Loaded[0].Create("Face").Add<RawImage>();
        var noFigure = new WeakAssetReference();
        // An empty reference must neither throw nor put a texture on the image.
        TeamPortrait.Show(face, noFigure, facesLeft: false);
        Assert.Null(face.Texture);
    }

    /// <summary>
    /// Counts the events that reach it. The tests put it on the same object as the dispatcher under
    /// test.
    /// </summary>
    sealed class Responder : Component, IActionResponder
    {
        public int Count { get; private set; }
        public void DispatchEvent(IVantrelWrapper? extras) => Count++;
    }
}
