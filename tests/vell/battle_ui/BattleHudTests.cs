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
    public void Arrangements_add_up_and_end_one_by_one()
    {
        var hidden = fight.HUD.RequestBattleHUDPieceLens(new() { hideAbilityDoor01 = true, hideHealthBarAI = true });
        using var pointedOut = fight.HUD.RequestBattleHUDPieceLens(new() { highlightAbilityDoor2 = true, disableAbilityDoor01 = true });
        var door = fight.Door(0);
        Assert.Equal((false, true, 0, 1), (fight.IsOpen(door), door.invisibleDisable.Object.IsActive,
            fight.Health(Side.Right).burstDisableHandle!.Alpha, fight.Health(Side.Left).burstDisableHandle!.Alpha));
        Assert.True(fight.IsOpen(fight.Door(1)));

        hidden.Finish();
        Assert.True(fight.IsOpen(door));
        Assert.Single(fight.All<PointyFinger>());
    }

    [Fact]
    public void The_back_key_pauses_unless_pausing_is_taken_away()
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
        Assert.Equal((true, false), (pause.ModalFullyClosed.Current, fight.HUD.PanelAnimator.GetBool(BattleHUD.Dives)));
    }

    [Fact]
    public void A_fight_waits_for_a_player_who_turns_away_also_if_it_cant_be_paused_at_once()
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

        // Who plays on has come back.
        foreach (var play in (Action[])[() => fight.Tap(fight.Door(0)), () => fight.Press(Key.Escape)])
        {
            using (fight.HUD.RequestBattleHUDPieceLens(new() { hidePause = true }))
            {
                fight.LoseFocus();
                play();
            }
            fight.Seconds(.1f);
            Assert.True(pause.ModalFullyClosed.Current);
        }
    }

    [Fact]
    public void The_shutter_tells_when_it_has_come_to_rest()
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
    public void Scripting_hears_once_that_all_controls_rest()
    {
        var away = fight.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors);
        fight.Seconds(1);
        away.Finish();
        var script = new SceneObject("Script");
        script.Add<Responder>();
        script.Add<OnBattleHUDSettledDispatcher>();
        var responder = fight.Resolve<Instantiator>().Copy(script).Get<Responder>()!;
        fight.Seconds(.3f);
        Assert.Equal(0, responder.Count);
        fight.Seconds(2);
        Assert.Equal(1, responder.Count);

        // Who stops to listen while the shutter falls doesn't hear that it has.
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
    public void Several_doors_that_fill_or_wait_sound_like_one()
    {
        foreach (var meter in fight.Abilities.AbilityMeters) meter.AddValue(meter.WholeValue);
        fight.Seconds(.1f);
        Assert.Equal((1, 1), (Heard("ability_fill"), Heard("ready_loop")));

        fight.Abilities.AbilityMeters[0].SetValue(0);
        fight.Seconds(3);
        Assert.Equal(1, Heard("ready_loop"));
        fight.HUD.BottomHUDOut.ApplyBool(true);
        fight.Seconds(1);
        Assert.Equal(0, Heard("ready_loop"));
        fight.HUD.BottomHUDOut.ApplyBool(false);
        fight.Seconds(1);
        Assert.Equal(1, Heard("ready_loop"));
        foreach (var meter in fight.Abilities.AbilityMeters) meter.SetValue(0);
        fight.Seconds(.1f);
        Assert.Equal(0, Heard("ready_loop"));

        int Heard(string name) => fight.World.Sound.Voices.Count(voice => voice.IsAlive && voice.Clip.Name == "audio/effects/" + name);
    }

    [Fact]
    public void Covers_stay_until_nobody_wants_them()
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
    public void Scripting_hears_of_each_tap_on_its_door_while_it_listens()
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
    public void An_ability_fires_as_soon_as_its_meter_is_full_and_only_then()
    {
        var (used, door, meter) = (0, fight.Door(0), fight.Abilities.AbilityMeters[0]);
        fight.Abilities.OnAbilityUse += (side, _, ability) => used += side == Side.Left && ability == 0 ? 1 : 100;
        meter.SetValue(meter.WholeValue - 1);
        fight.Tap(door);
        Assert.Equal((0, meter.WholeValue - 1), (used, meter.CurrentValue.Current));

        meter.AddValue(1);
        Assert.True(fight.Glows(door));
        Assert.True(door.abilityBar.FillAmount < 1);
        fight.Tap(door);
        Assert.Equal((1, 0, false), (used, meter.CurrentValue.Current, fight.Glows(door)));

        meter.AddValue(meter.WholeValue);
        using (fight.HUD.RequestBattleHUDPieceLens(new() { disableAbilityDoor01 = true })) fight.Tap(door);
        Assert.Equal((1, true), (used, fight.Glows(door)));
    }

    [Fact]
    public void A_door_that_is_tapped_too_early_names_the_tiles_that_fill_it()
    {
        var hint = fight.HUD.doorHint;
        fight.Tap(fight.Door(1));
        Assert.Contains("kit/tiles/base_ability2", hint.tiles.Text);
        Assert.True(hint.animator.GetBool(DoorHint.IsShown));

        fight.Tap(fight.All<VellAlienSwapUI>()[0]);
        Assert.Contains("kit/tiles/base_relic", hint.tiles.Text);
        fight.Seconds(5);
        Assert.False(hint.animator.GetBool(DoorHint.IsShown));
    }

    [Fact]
    public void Doors_follow_the_alien_that_fights()
    {
        fight.Desk.Charge(2, 1);
        var third = fight.Door(2);
        Assert.True(fight.IsOpen(third));

        // With two stars, the last ability is still to be learnt.
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 2);
        Assert.Equal((false, false), (fight.IsOpen(third), fight.Glows(third)));
        fight.Abilities.SetupAbilitiesForSide(Side.Left, 0);
        Assert.Equal((true, true), (fight.IsOpen(third), fight.Glows(third)));
    }

    [Fact]
    public void Doors_fill_also_while_they_are_away()
    {
        var door = fight.Door(0);
        using (fight.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors))
        {
            fight.Seconds(1);
            Assert.False(door.IsActiveAndEnabled);
            fight.Desk.Charge(0, 1);
        }
        fight.Seconds(1);
        Assert.Equal((true, 1, true), (door.IsActiveAndEnabled, door.abilityBar.FillAmount, fight.Glows(door)));
    }

    [Fact]
    public void Lost_health_shows_at_once_and_the_number_follows()
    {
        var bar = fight.Health(Side.Left);
        string full = bar.burstHealth.Text;
        fight.Desk.SetHealth(Side.Left, .6f);
        fight.Seconds(.05f);
        Assert.Equal(.4f, bar.burstAnimator.NormalizedTime(0), .01f);
        Assert.InRange(int.Parse(bar.burstHealth.Text), int.Parse(full) * .62f, int.Parse(full) - 1);
        fight.Seconds(2);
        Assert.Equal(int.Parse(full) * .6f, int.Parse(bar.burstHealth.Text), 1f);

        fight.Desk.SetHealth(Side.Left, .8f);
        Assert.Same(bar.burstBarSpriteIncrease, bar.burstBarImageMain.Sprite);
        fight.Seconds(2);
        Assert.Same(bar.burstBarSpriteMain, bar.burstBarImageMain.Sprite);
    }

    [Theory]
    [InlineData(.19f, true)]
    [InlineData(.21f, false)]
    public void Low_health_alarms(float health, bool alarms)
    {
        fight.Desk.SetHealth(Side.Right, health);
        Assert.Equal(alarms, fight.Health(Side.Right).burstAnimator.GetBool(HealthBar.IsDire));
    }

    [Fact]
    public void What_the_enemy_plans_leaves_when_it_is_done_and_the_rest_stays()
    {
        var (older, newer) = (fight.Desk.Plan(.2f), fight.Desk.Plan(.5f));
        Assert.Equal(2, fight.All<EnemyAbilityQueueVisualization>().Count);
        newer.Resolve();
        fight.Seconds(1);
        var left = Assert.Single(fight.All<EnemyAbilityQueueVisualization>());
        Assert.Equal(.2f, left.animator.NormalizedTime());

        // The icon is used again, and what it showed before no longer moves it.
        var next = fight.Desk.Plan(.3f);
        newer.UpdateTimeElapsed(.4f);
        Assert.Equal([.2f, .3f], fight.All<EnemyAbilityQueueVisualization>().Select(icon => icon.animator.NormalizedTime()));
        next.Resolve();
        older.Resolve();
        fight.Seconds(1);
        Assert.Empty(fight.All<EnemyAbilityQueueVisualization>());
    }

    [Fact]
    public void Signs_tell_what_holds_the_enemy_back()
    {
        var queue = fight.All<EnemyAbilityQueue>()[0];
        fight.Desk.Slow();
        fight.Desk.Silence();
        Assert.Equal((true, true), (queue.chargeRateDecreaseParticle.IsActive, queue.silenceParticle.IsActive));
        fight.Desk.Slow();
        fight.Desk.Silence();
        using (fight.Resolve<VellCombatSystem>().EnemyCharacterBattleController.RequestEnergyModificationLens(.5f))
            Assert.Equal((false, false), (queue.chargeRateDecreaseParticle.IsActive, queue.silenceParticle.IsActive));
    }

    [Fact]
    public void A_hero_without_a_figure_has_no_face_either()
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
