/*
 * Checks what happens when something cuts into a battle: a pause, leaving, the choice of another
 * alien, an attack still under way at the last blow, or a handler that throws. Most tests begin
 * with StartFight, which lets the robot play up to the fight and then stops it, so that the
 * player's side acts only on the test's orders. The robot is switched on again where a test has to
 * get through to the result panel. ChooseNextWhileBusy creates the time in which a chosen alien
 * still waits for the current one. Find sees only active objects of the battle scene, so null can
 * also mean hidden.
 */
using Vell.App;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

public class InterruptionTests
{
    [Fact]
    public void Pausing_delays_the_end_of_a_fight_and_is_impossible_on_the_result_panel()
    {
        using var game = StartFight();
        var pause = game.Resolve<PausePanel>();
        game.Beat(Side.Right);
        // Places the pause shortly after the last blow, but before the winner begins to speak.
        game.Step(15);
        game.Press(Key.Escape);
        // Gives the ending 300 frames in which it would go on if the pause didn't hold it back.
        game.Step(300);
        Assert.False(pause.ModalFullyClosed.Current);
        // Neither the winner's speech nor the announcement of the winner has begun.
        Assert.False(IsTalking(game));
        Assert.False(Find<VersusPlates>(game)!.winnerPlate.Object.IsActive);

        game.Press(Key.Escape);
        // The speeches that were held back come now, and the robot gets through them to the result
        // panel.
        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleResultPanel>(game) != null);
        game.Robot.IsPlaying = false;
        // The key that opened the pause screen before must have no effect here. The robot is
        // stopped first, so that only this key press is tested.
        game.Press(Key.Escape);
        Assert.True(pause.ModalFullyClosed.Current);
    }

    [Fact]
    public void Leaving_from_the_pause_screen_after_the_last_blow_still_leads_to_the_result()
    {
        using var game = StartFight();
        // Kept to prove at the end that the result belongs to this battle and that no new one has
        // been started.
        var encounter = game.Resolve<IEncounterInstance>();
        game.Beat(Side.Right);
        game.Step(15);
        game.Press(Key.Escape);
        game.Step(30);
        // Called directly and not through the buttons, so the confirmation that they ask for plays
        // no part here.
        game.Resolve<PausePanel>().ReturnToMenu();
        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleResultPanel>(game) != null);
        Assert.Same(encounter, game.Resolve<IEncounterInstance>());
    }

    [Fact]
    public void A_quick_double_tap_on_the_leave_button_does_not_confirm_leaving()
    {
        using var game = StartFight();
        var encounter = game.Resolve<IEncounterInstance>();
        var pause = game.Resolve<PausePanel>();
        game.Press(Key.Escape);
        game.Until(() => pause.ModalFullyOpen);
        game.Step(15);
        game.Tap(pause.leaveButton.Get<Button>()!);
        // Follows the first tap without an extra step in between, as the second half of a double
        // tap would. It must be ignored.
        game.Tap(pause.confirmLeaveButton.Get<Button>()!);
        // While the promise is pending, the battle has not been given up.
        Assert.True(encounter.CompletionPromise.IsPending());
        // After these frames, a tap on the same button counts as a deliberate one and ends the
        // encounter.
        game.Step(15);
        game.Tap(pause.confirmLeaveButton.Get<Button>()!);
        Assert.False(encounter.CompletionPromise.IsPending());
    }

    [Fact]
    public void The_abilities_of_the_next_alien_cannot_be_used_before_it_has_entered()
    {
        using var game = StartFight();
        var abilities = game.Resolve<VellAbilityManager>();
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int nextIndex = ChooseNextWhileBusy(game);
        // The player's alien that has used an ability, or null if none has.
        int? userIndex = null;
        // Uses by the right side leave the value as it was. If alien 0 fights and alien 1 is
        // chosen, the value must still be null after the first tap and 1 after the second.
        abilities.OnAbilityUse += (side, alien, _) => userIndex = side == Side.Left ? fighters.LeftIndex : userIndex;
        TapFirstAbility();
        Assert.Null(userIndex);
        // Shows that the change had not happened yet. Otherwise the null above would say nothing
        // about the time of waiting.
        Assert.NotEqual(nextIndex, fighters.LeftIndex);

        game.Until(() => fighters.LeftIndex == nextIndex);
        TapFirstAbility();
        Assert.Equal(nextIndex, userIndex);

        void TapFirstAbility()
        {
            // An ability can be used when its meter is full.
            abilities.AbilityMeters[0].AddValue(abilities.AbilityMeters[0].WholeValue);
            game.Tap(abilities.AbilityUIs[0].ActivationButton);
        }
    }

    [Fact]
    public void Tiles_can_be_moved_and_the_game_paused_while_a_chosen_alien_waits_to_enter()
    {
        using var game = StartFight();
        ChooseNextWhileBusy(game);
        int moves = 0;
        game.Resolve<IGridInfo>().GridEvents.OnTileMovedHandler += _ => moves++;
        // The two cells are neighbours, so the drag makes exactly one move.
        game.Do(game.Robot.Drag([PositionOf(game, 2, 2), PositionOf(game, 3, 2)]));
        game.Tap(game.Resolve<BattleHUD>().pauseGroup.Object.GetInChildren<Button>()!);
        Assert.Equal(1, moves);
        Assert.False(game.Resolve<PausePanel>().ModalFullyClosed.Current);
        // The selection is still there, so the move and the pause both fell into the time before
        // the chosen alien entered.
        Assert.True(Find<AlienSelectionPanel>(game).IsAlive());
    }

    [Fact]
    public void A_pause_hides_the_board_and_a_held_tile_cannot_be_moved_until_it_ends()
    {
        using var game = StartFight();
        int moves = 0;
        game.Resolve<IGridInfo>().GridEvents.OnTileMovedHandler += _ => moves++;
        // This finger is never lifted, so the tile stays held before, during and after the pause.
        game.Fingers.Down(PositionOf(game, 1, 2));
        game.Step(2);
        MoveTo(2, 2);
        game.Press(Key.Escape);
        game.Step(30);
        // The finger wanders on to (3, 1) during the pause, but the tile must stay where it was.
        MoveTo(3, 2);
        MoveTo(3, 1);
        var shutter = game.Resolve<BattleHUD>().tileDoorAnimator;
        Assert.Equal(0, game.World.Time.Scale);
        // Only the move before the pause.
        Assert.Equal(1, moves);
        Assert.True(shutter.IsInState(BattleHUD.TileDoorClosedState, BattleHUD.TileDoorLayer));

        game.Press(Key.Escape);
        game.Until(() => game.Resolve<PausePanel>().ModalFullyClosed.Current);
        MoveTo(4, 1);
        // The tile has to catch up with a finger that went on without it, which can take several
        // moves. So only a lower limit is checked.
        Assert.True(moves > 1);
        game.Until(() => shutter.IsInState(BattleHUD.TileDoorOpenState, BattleHUD.TileDoorLayer), seconds: 2);

        void MoveTo(int x, int y)
        {
            game.Fingers.Move(PositionOf(game, x, y));
            game.Step(3);
        }
    }

    [Fact]
    public void The_board_is_covered_while_the_game_is_stopped_for_the_choice_of_another_alien()
    {
        using var game = StartFight();
        var abilities = game.Resolve<VellAbilityManager>();
        // Adding the whole value fills the meter whatever it held before. The swap button needs it
        // full.
        abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
        game.Tap(abilities.SwapUI!.ActivationButton);
        game.Step(30);
        var covers = new List<RaycastHit>();
        EventSystem.Current!.RaycastAll(PositionOf(game, 0, 0), covers);
        // Something opaque is in front of the first tile.
        Assert.Contains(covers, static cover => cover.Object.Get<Graphic>() is { Color.A: 1 });

        var choice = Find<AlienSelectionPanel>(game)!;
        choice.Cancel();
        // Waits only until the panel begins to fade, not until it is gone. Time must already run
        // at normal speed by then.
        game.Until(() => choice.screenGroup.Alpha < 1);
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Fact]
    public void Using_an_ability_from_the_debug_controls_before_the_fight_does_not_block_the_battle()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        game.Until(() => Find<AlienSelectionPanel>(game) != null);
        // Includes inactive controls, because the debug controls needn't be visible for their
        // methods to be called.
        foreach (var team in game.Resolve<VellCombatDebug>().Object.GetAllInChildren<VellCombatDebugUI>(includeInactive: true)) team.UseAbility2();
        // Reaching the fight is the whole check: a blocked battle would never get to this phase.
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_other_alien_enters_once_the_fight_is_over(bool isChosen)
    {
        using var game = StartFight();
        var abilities = game.Resolve<VellAbilityManager>();
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int firstAlien = fighters.LeftIndex;
        // Covers both stages of a change: an alien that is already chosen and waits to enter, and
        // a selection that is still open without a choice.
        if (isChosen) ChooseNextWhileBusy(game);
        else
        {
            abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
            game.Tap(abilities.SwapUI!.ActivationButton);
        }
        game.Beat(Side.Right);
        // The speech shows that the ending has begun, so a change that was still to come has had
        // its chance.
        game.Until(() => IsTalking(game));
        Assert.False(Find<AlienSelectionPanel>(game).IsAlive());
        Assert.Equal(firstAlien, fighters.LeftIndex);
        // An open selection stops the time, so normal speed shows that it was closed properly and
        // doesn't hold up the ending.
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Theory]
    [InlineData(Side.Left)]
    [InlineData(Side.Right)]
    public void An_attack_that_is_under_way_when_the_fight_is_won_does_not_hit_the_beaten_alien(Side winner)
    {
        using var game = StartFight();
        // Waits until the abilities that the first aliens use when they enter are over.
        game.Step(90);
        var combatSystem = game.Resolve<VellCombatSystem>();
        // Keeps the opponent's AI from acting until the end of the test.
        using var opponentPause = combatSystem.RequestAis();
        // The second ability of each side's first alien is an attack.
        game.Resolve<VellAbilityManager>().ActivateAbility(winner, abilityIndex: 1);
        // The fight must be decided between the start of the attack and its hit, and this is that
        // moment.
        game.Until(() => combatSystem.GetCharacterControllerForSide(winner).ReadyingAttack);
        game.Beat(winner.Opposite());
        int hits = 0;
        // Attached only after the defeat, so that damage from before isn't counted and each hit
        // from here on is one too many.
        combatSystem.OnReceivedDamage += (_, _) => hits++;

        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleResultPanel>(game) != null);
        Assert.Equal(0, hits);
    }

    [Fact]
    public void Event_handlers_that_throw_neither_stop_a_battle_nor_change_its_length()
    {
        // Relies on two new games playing alike, frame by frame. Anything that depends on the
        // clock or on unseeded chance would make this comparison fail at random.
        Assert.Equal(CountFramesOfBattle(withErrors: false), CountFramesOfBattle(withErrors: true));

        static int CountFramesOfBattle(bool withErrors)
        {
            using var game = new TestGame { ExpectsErrors = withErrors };
            var (combatSystem, abilities) = (game.Resolve<VellCombatSystem>(), game.Resolve<VellAbilityManager>());
            if (withErrors)
            {
                combatSystem.OnCombatBegin += static () => throw new InvalidOperationException();
                combatSystem.OnCombatEnd += static _ => throw new InvalidOperationException();
                combatSystem.OnReceivedDamage += static (_, _) => throw new InvalidOperationException();
                abilities.OnAbilityUse += static (_, _, _) => throw new InvalidOperationException();
                abilities.OnAbilityCompleted += static _ => throw new InvalidOperationException();
                game.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += static (_, _) => throw new InvalidOperationException();
                var board = game.Resolve<IGridInfo>().GridEvents;
                board.OnMatchHandler += static (_, _) => throw new InvalidOperationException();
                board.OnTileMovedHandler += static _ => throw new InvalidOperationException();
            }
            // Counts from here and not from zero, so that frames used by the setup don't matter.
            // All handlers are attached by now and see the battle from its start.
            int firstFrame = game.World.Time.FrameCount;
            game.Robot.IsPlaying = true;
            game.Until(() => Find<BattleResultPanel>(game) != null);
            return game.World.Time.FrameCount - firstFrame;
        }
    }

    /// <summary>Starts a game and returns once the fight has begun, with the player's first alien in it.</summary>
    static TestGame StartFight()
    {
        var game = new TestGame();
        // Skips the choice of the first alien.
        game.Resolve<AlienSelectionPanel.Pool>().RequestSkipLens();
        var phases = game.Resolve<VellCombatSystem>().CombatPhaseManager;
        game.Robot.IsPlaying = true;
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        game.Robot.IsPlaying = false;
        // Waits until the doors have opened.
        game.Step(30);
        return game;
    }

    /// <summary>Chooses the next alien while the current one is busy, so that it has to wait before it can enter. Returns its index.</summary>
    static int ChooseNextWhileBusy(TestGame game)
    {
        var abilities = game.Resolve<VellAbilityManager>();
        const int TeamSize = 3;
        // The remainder leads from the last alien back to the first: index 0 gives 1, and index 2
        // gives 3 % 3 = 0.
        int nextIndex = (game.Resolve<VellCharacterBattleManager>().LeftIndex + 1) % TeamSize;
        // The ability keeps the current alien busy and so has to come before the choice. Otherwise
        // the next one could enter at once.
        abilities.ActivateAbility(Side.Left, abilityIndex: 0);
        abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
        game.Tap(abilities.SwapUI!.ActivationButton);
        game.Step(30);
        // Expects the buttons in the order of the team, so that the index of the alien is also the
        // index of its button.
        game.Tap(Find<AlienSelectionPanel>(game)!.Object.GetAllInChildren<AlienSelectionPanelButton>()[nextIndex].button);
        // The game stands still while the player chooses.
        game.Until(() => game.World.Time.Scale > 0);
        return nextIndex;
    }

    /// <summary>Returns the position of a cell's centre on the screen.</summary>
    static Vector2 PositionOf(TestGame game, int x, int y)
    {
        var position = game.Resolve<IGridInfo>().GetCellScreenLocation(new(x, y), CellScreenPositionLocation.Center);
        return new(position.X, position.Y);
    }

    static bool IsTalking(TestGame game) => game.Robot.DialogueBox != null;
    /// <summary>
    /// Needs a loaded battle scene and fails without one. Null is returned only if the scene has no
    /// active object of this type.
    /// </summary>
    static T? Find<T>(TestGame game) where T : class => game.World.Scenes.Find(BattleScene.Name)!.Find<T>(includeInactive: false);
}
