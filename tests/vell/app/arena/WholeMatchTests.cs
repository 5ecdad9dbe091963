/*
 * Plays arena matches in a TestGame and checks what the player gets to see. A test enters through
 * the entrance scene, or opens the arena directly, in which case PrepareMatch can first choose the
 * house and with it the rules. From there, many checks wait for a phase in the encounter info: a
 * bout has a Launch and a Round phase, and a round has Match and Resolve. Then the robot plays, or
 * the test steps in itself with touches, emptied meters or shots of its own.
 */
using Vell.App;
using Vell.Framework.Presentation;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using Vell.Arena;

namespace Vell.Tests.App;

public class WholeMatchTests
{
    [Fact]
    public void An_arena_match_can_be_played_to_its_end_by_touch_alone()
    {
        // The entrance chooses a random opponent and opens the arena.
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        game.Robot.IsPlaying = true;
        var system = game.World.Scenes.Find(ArenaScene.Name)!.Container.Resolve<CombatSystem>();
        var match = system.StartCombat();
        game.Until(() => !match.IsPending(), seconds: 900);
        var summary = match.Result.matchSummary;
        Assert.True(summary.AllBouts.Sum(bout => bout.NumTilesMatched) > 0);
        // The plates must still be on stage for this, so the score is read before the wait that
        // ends in the menu. With 2 points against 1, the text is "2:1".
        Assert.Equal($"{summary.LeftPoints}:{summary.RightPoints}", game.World.Scenes.Find<FightPlates>()!.score.Text);
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
    }

    [Fact]
    public void The_aliens_never_jump_to_another_place_for_a_single_frame()
    {
        // With this seed, an alien strikes back in the middle of an attack, which interrupts the attack's shot by another one, "Payback".
        using var game = new TestGame(ArenaScene.Entrance.Name, seed: 5);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        game.Robot.IsPlaying = true;
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var (system, camera) = (arena.Resolve<CombatSystem>(), arena.Resolve<MatchCameraProvider>().combatCamera);
        var match = system.StartCombat();
        var positions = new List<Vector2>();
        // The condition also takes the samples, one whenever Until asks it. Frames in which either
        // alien has no rig are left out, so two neighbours in the list may lie further apart in
        // time.
        game.Until(() =>
        {
            if (PositionOf(system.LeftTeamFacade) is { } left && PositionOf(system.RightTeamFacade) is { } right) positions.Add(new(left, right));
            return !match.IsPending();
        }, seconds: 900);
        // Range yields the indices 1 to Count - 2, so each position has one before and one after
        // it. An alien at .2, .6 and .2 has jumped for a single frame and fails the test; .2, .6
        // and .6 is a camera cut and passes. Fewer than two positions would make the count
        // negative, and Range would throw.
        Assert.DoesNotContain(Enumerable.Range(1, positions.Count - 2), i => IsFar(positions[i], positions[i - 1]) && IsFar(positions[i], positions[i + 1]));

        // Compares the positions of both aliens in two frames. A camera cut also moves the aliens, but they stay at the new place.
        static bool IsFar(Vector2 one, Vector2 other) => MathF.Max(MathF.Abs(one.X - other.X), MathF.Abs(one.Y - other.Y)) > .15f;

        // The horizontal position of a team's alien on the screen, from 0 (left) to 1 (right), or null if it has none.
        float? PositionOf(TeamFacade team) => team.CombatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current?.TorkAnimationRig is { } rig && rig.IsAlive()
            ? camera.WorldToScreen(rig.Transform.Position).X / game.World.Screen.Width : null;
    }

    [Fact]
    public void The_Grand_Gong_shakes_the_stage_before_any_blow_has_done_damage()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => PrepareMatch(services, "GrandGong"));
        game.Robot.IsPlaying = true;
        var (system, stage) = (game.Resolve<CombatSystem>(), game.Resolve<StageCamera>());
        game.Until(() => stage.ShakeOffset != Vector2.Zero);
        // Waits longer than the shaking after a single hit would last.
        game.Step(9);
        Assert.NotEqual(Vector2.Zero, stage.ShakeOffset);
        // A shake can also come from a hit. Both Burst meters, which hold the health, are still
        // full here, so the shaking seen above has another cause.
        foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade])
            Assert.Equal(0, team.CombatTeam.CurrentCombatTorkInstance.Current!.GetMeter(CombatTorkMeterType.Burst).MissingValue);
    }

    [Fact]
    public void The_shot_of_three_blows_in_a_row_does_not_restart_at_the_last_one()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => PrepareMatch(services, "Bounty"));
        game.Robot.IsPlaying = true;
        var system = game.Resolve<CombatSystem>();
        var match = system.CombatTurnManager.EncounterInfo;
        // Subscribed before the round is resolved, so the attacks are swapped as soon as the phase
        // changes. Clearing first keeps the queue at three if the value changes again during
        // Resolve.
        match.OnValueChanged += () =>
        {
            if (!IsResolving()) return;
            // Replaces all attacks of this round by three of the left team.
            foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade]) team.RhythmSystemInfo.ClearAllAttacks();
            foreach (var attack in (TorkSequenceType[])[TorkSequenceType.BaseBurst, TorkSequenceType.BaseStability, TorkSequenceType.BaseStamina])
                system.LeftTeamFacade.RhythmSystemInfo.AddAttack(attack, tiles: 3, extraInfo: null);
        };
        var stadium = (TorkStadium)game.Resolve<IStadiumProvider>().CurrentStadium!;
        game.Until(() => IsResolving() && stadium.CurrentView is TorkSingleShotView);
        // The time within the shot.
        double time = 0;
        while (IsResolving())
        {
            double newTime = stadium.CurrentView!.BaseView.Get<TimelineDirector>()!.Time;
            // The time may run forwards by any amount but back by no more than .1 seconds. After
            // 1.5, a reading of 1.45 passes, while a restart near 0 fails.
            Assert.InRange(newTime, time - .1, double.MaxValue);
            time = newTime;
            game.Step();
        }

        bool IsResolving() => match.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Resolve;
    }

    [Fact]
    public void Both_aliens_stay_visible_between_two_bouts_and_the_countdown_starts_at_3()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => PrepareMatch(services, "Bounty"));
        var system = game.Resolve<CombatSystem>();
        var match = system.CombatTurnManager.EncounterInfo;
        game.Until(() => match.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        // Kept in a variable, because the current alien of the team may be another one once the
        // next bout begins, and the check below is about the beaten one.
        var loser = system.RightTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
        // An alien without health loses the bout.
        loser.GetMeter(CombatTorkMeterType.Burst).SetValue(0);
        game.Until(() => match.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Launch);
        var stadium = (TorkStadium)game.Resolve<IStadiumProvider>().CurrentStadium!;
        Assert.NotNull(stadium.CurrentView);
        Assert.True(loser.LiveInstance.Current!.TorkAnimationRig.IsActiveAndEnabled);
        Assert.True(game.World.Scenes.Find<FightPlates>()!.versus.IsActive);
        // Only one frame passes, so the text is the first number of the countdown and not a later
        // one.
        game.Step();
        Assert.Equal("3", stadium.LaunchSequencePanel!.count.Text);
    }

    [Fact]
    public void An_alien_keeps_hovering_at_its_usual_height_while_its_technique_is_announced()
    {
        using var game = new TestGame(ArenaScene.Name, prepare: static services => PrepareMatch(services, "Bounty"));
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var alien = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
        // The technique is run directly, without having to be charged by play. First throws if the
        // alien given to the left team has no HeadFirst, so the test depends on that line-up.
        alien.CombatAbilityGroup.CombatAbilities.First(static technique => technique.BaseEquipment.AssetName == "HeadFirst").RunAbility();
        var rider = alien.LiveInstance.Current!.TorkAnimationRig.GetInChildren<SaucerRider>()!;
        // Looks at each of 30 frames, since a jump that is over by the end would otherwise go
        // unnoticed. The local height is 0 at the usual place.
        for (int frame = 0; frame < 30; frame++)
        {
            game.Step();
            // Less than 20 pixels above or below its place.
            Assert.InRange(MathF.Abs(rider.body.LocalPosition.Y), 0, BattleLine.FromPixels(20));
        }
    }

    [Fact]
    public void Floating_words_over_an_alien_stay_below_its_status_icons()
    {
        using var game = new TestGame(ArenaScene.Name);
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var display = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!.LiveInstance.Current!.TorkNumberDisplay;
        display.CreateText("Payback!", normalizedSize: .8f, TorkNumberDisplayType.HealSelf);
        display.CreateText("Back!", normalizedSize: .5f, TorkNumberDisplayType.HealSelf);
        game.Step(15);
        // The comparison below expects exactly two results, so it also fails if a text has already
        // vanished after the 15 frames or if others are on screen.
        float iconBottom = HeightOf(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!, top: false);
        // Both texts are below the icon.
        Assert.Equal([true, true], game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots)
            .SelectMany(static root => root.GetAllInChildren<WorldUIText>()).Select(word => HeightOf(word.text, top: true) < iconBottom));

        // The height of the upper or lower edge.
        static float HeightOf(Component component, bool top)
        {
            // Icon and texts may sit under different parents, so their edges are compared in world
            // space. Rect.Y is the lower edge, as heights grow upwards.
            var rect = component.Object.GetOrCreateRect();
            return rect.ToWorld(new(0, top ? rect.Rect.Top : rect.Rect.Y, 0)).Y;
        }
    }

    [Fact]
    public void Only_tiles_that_count_under_the_rules_of_the_house_stay_bright()
    {
        // The rules of this house make smart tiles invalid, whose tag is "yellowCharge".
        using var game = new TestGame(ArenaScene.Name, prepare: static services => PrepareMatch(services, "Bounty"));
        game.Until(() => game.Resolve<CombatSystem>().CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        // Collects the tags of the bright tiles without repeats and in sorted order, so the
        // expected list has to be sorted too. A yellowCharge among them, or a missing blue or red,
        // fails the test.
        var bright = game.Resolve<MatchGridManager>().Object.GetAllInChildren<TileDarkenController>()
            .Where(static tile => tile.isNotDarkened).SelectMany(static tile => tile.TileTags!).Distinct().Order();
        Assert.Equal([TileTags.blueCharge, TileTags.redCharge], bright);
    }

    [Fact]
    public void An_alien_strikes_back_even_on_a_battlefield_without_camera_shots()
    {
        // Started without an encounter, the arena opens on the battlefield of an ordinary battle.
        using var game = new TestGame(ArenaScene.Name);
        game.Robot.IsPlaying = true;
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        bool strikesBack = false;
        var enemy = system.RightTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!;
        // The handler runs for each word shown, and |= keeps the first success, which a later,
        // different word would otherwise set back to false.
        enemy.LiveInstance.Current!.TorkNumberDisplay.OnShow += word => strikesBack |= word.Text == "Payback!";
        game.Until(() => strikesBack);
    }

    [Fact]
    public void An_arena_match_can_be_left_from_the_pause_screen()
    {
        using var game = new TestGame(ArenaScene.Name);
        // Escape has to wait until the loading panel has left the screen, just as the return to
        // the menu waits until the pause screen is fully open.
        game.Until(() => game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        game.Press(Key.Escape);
        var pause = game.Resolve<PausePanel>();
        game.Until(() => pause.ModalFullyOpen);
        pause.ReturnToMenu();
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
        // Time no longer stands still.
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Fact]
    public void The_board_reappears_after_a_shot_that_comes_before_the_players_first_move()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var (turns, backing) = (arena.Resolve<CombatSystem>().CombatTurnManager, arena.Resolve<TileBackingUI>());
        game.Until(() => turns.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        // The player hasn't moved yet in this round, so the shot interrupts an untouched board.
        // Without a transition, Result is there at once, and the board must be hidden within the
        // same frame.
        var shot = turns.InterruptWithSingleShot("Payback", ShotTransitionType.None, flipLeftRight: true)!.Result;
        Assert.True(IsHidden());
        game.Until(() => !shot.IsComplete.IsPending());
        game.Until(() => !IsHidden(), seconds: 1);

        // The state has a value only while something is hidden.
        bool IsHidden() => backing.HideState.TryGetCurrentValue(out _);
    }

    [Fact]
    public void Tapping_tiles_before_the_first_move_of_a_round_queues_no_attacks()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var turns = arena.Resolve<CombatSystem>().CombatTurnManager;
        game.Until(() => turns.EncounterInfo.Current.BoutInfo.RoundInfo.Phase == TorkCombatRoundPhase.Match);
        game.Step(60);
        var board = arena.Resolve<IGridInfo>();
        int taps = 0;
        board.TapTileMessaging.OnTileTappedHandler += _ => taps++;
        // Taps one tile per column, all in row 2. Finger down and finger up each get a frame of
        // their own, so the game can see the one before the other.
        for (int column = 0; column < board.GridWidth; column++)
        {
            var tile = board.GetCellScreenLocation(new(column, 2), CellScreenPositionLocation.Center);
            game.Fingers.Down(new(tile.X, tile.Y));
            game.Step();
            game.Fingers.Up(new(tile.X, tile.Y));
            game.Step();
        }
        // If no tap had hit a tile, the empty queue below would prove nothing.
        Assert.True(taps > 0);
        Assert.Equal(0, arena.Resolve<CombatSystem>().LeftTeamFacade.RhythmSystemInfo.AttacksInQueue.Current);
    }

    [Fact]
    public void Damage_numbers_appear_one_by_one_and_inside_the_shot_while_the_HUD_is_hidden()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        var arena = game.World.Scenes.Find(ArenaScene.Name)!.Container;
        var system = arena.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Round);
        game.Step(30);
        var fighter = system.LeftTeamFacade.CombatTeam.CurrentCombatTorkInstance.Current!.LiveInstance.Current!;
        // Things under this parent belong to the shot, so its number of children tells whether a
        // damage number went into the shot or to the HUD.
        var effects = fighter.TorkAnimationRig.GetContextAndPosition().EffectsParent!;
        // Normally, damage numbers belong to the HUD and not to the shot.
        ShowDamage();
        Assert.Equal(0, effects.ChildCount);
        game.Step(15);
        arena.Resolve<TileBackingUI>().RequestHideHUD(HUDHideMode.HidingAll);
        ShowDamage();
        ShowDamage();
        // Of the two numbers requested in the same frame, just one has appeared. The other waits
        // its turn and joins the first within 15 frames, which makes 2.
        Assert.Equal(1, effects.ChildCount);
        game.Step(15);
        Assert.Equal(2, effects.ChildCount);

        void ShowDamage() => fighter.TorkNumberDisplay.CreateDamageNumber(amount: -25, modifier: 1, CombatTorkMeterType.Burst, TorkNumberDisplayType.DamageSelf);
    }

    [Fact]
    public void A_status_icon_explains_its_effect_when_tapped_and_disappears_together_with_it()
    {
        using var game = new TestGame(ArenaScene.Name);
        var system = game.Resolve<CombatSystem>();
        game.Until(() => system.CombatTurnManager.EncounterInfo.Current.BoutInfo.BoutPhase == TorkCombatBoutPhase.Round);
        game.Step(60);

        // The icon belongs to a passive ability of an alien.
        game.Tap(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!);
        var tooltip = game.World.Scenes.Find<TooltipWindow>(includeInactive: false)!;
        Assert.Equal("Keeps a third of every blow and gives it back with the next one.", tooltip.Get<TooltipBasicText>()!.DescriptionText!.Text);
        game.Tap(tooltip);
        // Only active objects are searched, so null means that no tooltip is showing, even if a
        // hidden one still exists.
        Assert.Null(game.World.Scenes.Find<TooltipWindow>(includeInactive: false));

        // The tooltip is still open when the effects end.
        game.Tap(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false)!);
        // Both teams are cleared, so it doesn't matter whose ability the icon stands for. The icon
        // must go even though its tooltip is open.
        foreach (var team in (TeamFacade[])[system.LeftTeamFacade, system.RightTeamFacade]) team.CombatTeam.ClearAllCombatLogic();
        game.Step(30);
        Assert.Null(game.World.Scenes.Find<StatusEffectQueueVisual>(includeInactive: false));
    }

    /// <summary>Makes the next encounter a match in the given house of the arena. Each house has its own rules.</summary>
    static void PrepareMatch(Container services, string house)
    {
        var resources = World.Current.Resources;
        // Has to run before the arena scene opens, which is why it is passed as the prepare
        // callback. The house completes the resource path: "Bounty" loads
        // "ScriptableObjects/Arena/Encounters/Bounty".
        services.Resolve<PendingEncounterManager>().SetPendingEncounter(services.Resolve<EncounterFactoryDefault>().Create(
            resources.Load<EnvironmentScriptable>("ScriptableObjects/Arena/Environments/CopperCanyon"),
            resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + house), rewardsFixed: null, rewardsLottery: null));
    }
}
