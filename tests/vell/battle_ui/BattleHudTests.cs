using Kestra.Vantrel;
using Vell.Framework.Presentation;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.Tests.BattleUi;

public sealed class BattleHudTests : IDisposable
{
    readonly HudFight fight = new();

    public void Dispose() => fight.Dispose();

    [Fact]
    public void Several_HUD_lenses_apply_together_and_end_independently()
    {
        var hideLens = fight.HUD.RequestBattleHUDPieceLens(new() { hideAbilityDoor01 = true, hideHealthBarAI = true });
        using var highlightLens = fight.HUD.RequestBattleHUDPieceLens(new() { highlightAbilityDoor2 = true, disableAbilityDoor01 = true });
        var door = fight.Door(0);
        Assert.Equal((false, true, 0, 1), (fight.IsOpen(door), door.invisibleDisable.Object.IsActive,
            fight.Health(Side.Right).burstDisableHandle!.Alpha, fight.Health(Side.Left).burstDisableHandle!.Alpha));
        Assert.True(fight.IsOpen(fight.Door(1)));

        hideLens.Finish();
        Assert.True(fight.IsOpen(door));
        Assert.Single(fight.All<PointyFinger>());
    }

    [Fact]
    public void Escape_opens_and_closes_the_pause_unless_the_pause_button_is_hidden()
    {
        var pause = fight.Resolve<PausePanel>();
        using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true }))
        {
            fight.Press(Key.Escape);
            Assert.Equal((true, 0f, false), (pause.ModalFullyClosed.Current, fight.HUD.pauseGroup.Alpha, fight.HUD.pauseGroup.Interactable));
        }
        fight.Press(Key.Escape);
        Assert.False(pause.ModalFullyClosed.Current);

        fight.Seconds(1);
        fight.Press(Key.Escape);
        fight.Seconds(1);
        Assert.Equal((true, false), (pause.ModalFullyClosed.Current, fight.HUD.PanelAnimator.GetBool(BattleHUD.IsPausedParameter)));
    }

    [Fact]
    public void The_fight_pauses_when_the_window_loses_focus_or_as_soon_as_it_can_afterwards()
    {
        var pause = fight.Resolve<PausePanel>();
        fight.LoseFocus();
        Assert.False(pause.ModalFullyClosed.Current);
        fight.Seconds(1);
        fight.Press(Key.Escape);
        fight.Seconds(1);
        Assert.True(pause.ModalFullyClosed.Current);

        using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true })) fight.LoseFocus();
        fight.Seconds(.1f);
        Assert.False(pause.ModalFullyClosed.Current);
        fight.Seconds(1);
        fight.Press(Key.Escape);
        fight.Seconds(1);

        // A tap or a key press shows that the player is back, so the fight isn't paused afterwards.
        foreach (var playerInput in (Action[])[() => fight.Tap(fight.Door(0)), () => fight.Press(Key.Escape)])
        {
            using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true }))
            {
                fight.LoseFocus();
                playerInput();
            }
            fight.Seconds(.1f);
            Assert.True(pause.ModalFullyClosed.Current);
        }
    }

    [Fact]
    public void The_promise_of_the_shutter_resolves_when_it_is_fully_closed_or_open()
    {
        var shutter = fight.HUD.RequestTileDoor();
        var closed = fight.HUD.GetTileDoor(closed: true);
        fight.Seconds(.1f);
        Assert.True(closed.IsPending());
        fight.Seconds(1);
        Assert.True(closed.IsResolved());

        shutter.Finish();
        var open = fight.HUD.GetTileDoor(closed: false);
        fight.Seconds(1.5f);
        Assert.True(open.IsResolved());
    }

    [Fact]
    public void The_HUD_settled_dispatcher_fires_once_when_all_controls_have_come_to_rest()
    {
        var hideLens = fight.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors);
        fight.Seconds(1);
        hideLens.Finish();
        var script = new SceneObject("Script");
        script.Add<Responder>();
        script.Add<OnBattleHUDSettledDispatcher>();
        var responder = fight.Resolve<Instantiator>().Copy(script).Get<Responder>()!;
        fight.Seconds(.3f);
        Assert.Equal(0, responder.Count);
        fight.Seconds(2);
        Assert.Equal(1, responder.Count);

        // A dispatcher that is disabled while the shutter closes doesn't fire when it has closed.
        using var shutter = fight.HUD.RequestTileDoor();
        var dispatcher = responder.Get<OnBattleHUDSettledDispatcher>()!;
        dispatcher.Enabled = false;
        dispatcher.Enabled = true;
        fight.Seconds(.1f);
        dispatcher.Enabled = false;
        fight.Seconds(1);
        Assert.Equal(1, responder.Count);
        dispatcher.Enabled = true;
        fight.Seconds(.1f);
        Assert.Equal(2, responder.Count);
    }

    [Fact]
    public void Several_ability_doors_that_are_full_play_each_of_their_sounds_only_once()
    {
        foreach (var meter in fight.Abilities.AbilityMeters) meter.AddValue(meter.WholeValue);
        fight.Seconds(.1f);
        Assert.Equal((1, 1), (CountPlaying("ability_fill"), CountPlaying("ready_loop")));

        fight.Abilities.AbilityMeters[0].SetValue(0);
        fight.Seconds(3);
        Assert.Equal(1, CountPlaying("ready_loop"));
        fight.HUD.BottomHUDOut.ApplyBool(true);
        fight.Seconds(1);
        Assert.Equal(0, CountPlaying("ready_loop"));
        fight.HUD.BottomHUDOut.ApplyBool(false);
        fight.Seconds(1);
        Assert.Equal(1, CountPlaying("ready_loop"));
        foreach (var meter in fight.Abilities.AbilityMeters) meter.SetValue(0);
        fight.Seconds(.1f);
        Assert.Equal(0, CountPlaying("ready_loop"));

        int CountPlaying(string name) => fight.World.Sound.Voices.Count(voice => voice.IsAlive && voice.Clip.Name == "audio/effects/" + name);
    }

    [Fact]
    public void The_cover_over_the_top_of_the_screen_stays_until_its_last_lens_ends()
    {
        var first = fight.HUD.RequestBlackOutTop();
        using (fight.HUD.RequestBlackOutTop())
        {
            first.Finish();
            Assert.True(fight.HUD.blackOutTop[0].IsActive);
        }
        Assert.False(fight.HUD.blackOutTop[0].IsActive);
    }

    [Fact]
    public void The_ability_button_dispatcher_fires_for_taps_on_its_own_door_while_it_is_enabled()
    {
        var script = new SceneObject("Script");
        script.Add<Responder>();
        script.Add<OnBattleHUDAbilityButtonDispatcher>().abilityIndex = 1;
        var dispatcher = fight.Resolve<Instantiator>().Copy(script).Get<OnBattleHUDAbilityButtonDispatcher>()!;
        var responder = dispatcher.Get<Responder>()!;
        fight.Seconds(.1f);
        fight.Tap(fight.Door(0));
        fight.Tap(fight.Door(1));
        Assert.Equal(1, responder.Count);

        dispatcher.Enabled = false;
        fight.Tap(fight.Door(1));
        dispatcher.Enabled = true;
        fight.Tap(fight.Door(1));
        Assert.Equal(2, responder.Count);
    }

    [Fact]
    public void A_tap_on_an_ability_door_uses_the_ability_only_if_it_is_full_and_not_disabled()
    {
        var (useCount, door, meter) = (0, fight.Door(0), fight.Abilities.AbilityMeters[0]);
        fight.Abilities.OnAbilityUse += (side, _, ability) => useCount += side == Side.Left && ability == 0 ? 1 : 100;
        meter.SetValue(meter.WholeValue - 1);
        fight.Tap(door);
        Assert.Equal((0, meter.WholeValue - 1), (useCount, meter.CurrentValue.Current));

        meter.AddValue(1);
        Assert.True(fight.Glows(door));
        Assert.True(door.abilityBar.FillAmount < 1);
        fight.Tap(door);
        Assert.Equal((1, 0, false), (useCount, meter.CurrentValue.Current, fight.Glows(door)));

        meter.AddValue(meter.WholeValue);
        using (fight.HUD.RequestBattleHUDPieceLens(new() { disableAbilityDoor01 = true })) fight.Tap(door);
        Assert.Equal((1, true), (useCount, fight.Glows(door)));
    }

    [Fact]
    public void A_tap_on_a_door_that_is_not_full_shows_which_tiles_fill_it()
    {
        var hint = fight.HUD.doorHint;
        fight.Tap(fight.Door(1));
        Assert.Contains("kit/tiles/base_ability2", hint.tiles.Text);
        Assert.True(hint.animator.GetBool(DoorHint.IsShownParameter));

        fight.Tap(fight.All<VellAlienSwapUI>()[0]);
        Assert.Contains("kit/tiles/base_relic", hint.tiles.Text);
        fight.Seconds(5);
        Assert.False(hint.animator.GetBool(DoorHint.IsShownParameter));
    }

    [Fact]
    public void The_ability_doors_belong_to_the_alien_that_currently_fights()
    {
        fight.Battle.Charge(2, 1);
        var third = fight.Door(2);
        Assert.True(fight.IsOpen(third));

        // An alien with two stars doesn't have its last ability yet.
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 2);
        Assert.Equal((false, false), (fight.IsOpen(third), fight.Glows(third)));
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 0);
        Assert.Equal((true, true), (fight.IsOpen(third), fight.Glows(third)));
    }

    [Fact]
    public void Ability_doors_also_fill_while_they_are_hidden()
    {
        var door = fight.Door(0);
        using (fight.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors))
        {
            fight.Seconds(1);
            Assert.False(door.IsActiveAndEnabled);
            fight.Battle.Charge(0, 1);
        }
        fight.Seconds(1);
        Assert.Equal((true, 1, true), (door.IsActiveAndEnabled, door.abilityBar.FillAmount, fight.Glows(door)));
    }

    [Fact]
    public void The_health_bar_drops_at_once_while_its_number_counts_down()
    {
        var bar = fight.Health(Side.Left);
        string full = bar.burstHealth.Text;
        fight.Battle.SetHealth(Side.Left, .6f);
        fight.Seconds(.05f);
        Assert.Equal(.4f, bar.burstAnimator.NormalizedTime(0), .01f);
        Assert.InRange(int.Parse(bar.burstHealth.Text), int.Parse(full) * .62f, int.Parse(full) - 1);
        fight.Seconds(2);
        Assert.Equal(int.Parse(full) * .6f, int.Parse(bar.burstHealth.Text), 1f);

        fight.Battle.SetHealth(Side.Left, .8f);
        Assert.Same(bar.burstBarSpriteIncrease, bar.burstBarImageMain.Sprite);
        fight.Seconds(2);
        Assert.Same(bar.burstBarSpriteMain, bar.burstBarImageMain.Sprite);
    }

    [Theory]
    [InlineData(.19f, true)]
    [InlineData(.21f, false)]
    public void The_health_bar_shows_an_alarm_below_a_fifth_of_full_health(float health, bool showsAlarm)
    {
        fight.Battle.SetHealth(Side.Right, health);
        Assert.Equal(showsAlarm, fight.Health(Side.Right).burstAnimator.GetBool(HealthBar.IsDireParameter));
    }

    [Fact]
    public void The_icon_of_an_enemy_ability_disappears_when_that_is_used_and_the_others_stay()
    {
        var (olderAbility, newerAbility) = (fight.Battle.QueueEnemyAbility(.2f), fight.Battle.QueueEnemyAbility(.5f));
        Assert.Equal(2, fight.All<EnemyAbilityQueueVisualization>().Count);
        newerAbility.Resolve();
        fight.Seconds(1);
        var remaining = Assert.Single(fight.All<EnemyAbilityQueueVisualization>());
        Assert.Equal(.2f, remaining.animator.NormalizedTime());

        // The icon is reused, and the finished ability must no longer move it.
        var nextAbility = fight.Battle.QueueEnemyAbility(.3f);
        newerAbility.UpdateTimeElapsed(.4f);
        Assert.Equal([.2f, .3f], fight.All<EnemyAbilityQueueVisualization>().Select(icon => icon.animator.NormalizedTime()));
        nextAbility.Resolve();
        olderAbility.Resolve();
        fight.Seconds(1);
        Assert.Empty(fight.All<EnemyAbilityQueueVisualization>());
    }

    [Fact]
    public void Particles_show_that_the_enemy_is_slowed_or_silenced()
    {
        var queue = fight.All<EnemyAbilityQueue>()[0];
        fight.Battle.ToggleSlow();
        fight.Battle.ToggleSilence();
        Assert.Equal((true, true), (queue.chargeRateDecreaseParticle.IsActive, queue.silenceParticle.IsActive));
        fight.Battle.ToggleSlow();
        fight.Battle.ToggleSilence();
        using (fight.Resolve<VellCombatSystem>().EnemyCharacterBattleController.RequestEnergyModificationLens(.5f))
            Assert.Equal((false, false), (queue.chargeRateDecreaseParticle.IsActive, queue.silenceParticle.IsActive));
    }

    [Fact]
    public void A_team_portrait_stays_empty_if_the_hero_has_no_figure()
    {
        var face = fight.World.Scenes.Loaded[0].Create("Face").Add<RawImage>();
        TeamPortrait.Show(face, new WeakAssetReference(), facesLeft: false);
        Assert.Null(face.Texture);
    }

    sealed class Responder : Component, IActionResponder
    {
        public int Count { get; private set; }
        public void DispatchEvent(IVantrelWrapper? provider) => Count++;
    }
}
