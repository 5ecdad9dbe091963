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
    public void A_pause_holds_the_end_of_the_fight_and_the_result_cannot_be_paused()
    {
        using var game = InFight();
        var pause = game.Resolve<PausePanel>();
        game.Beat(Side.Right);
        game.Step(15);
        game.Press(Key.Escape);
        game.Step(300);
        Assert.Equal((false, false, false), (pause.ModalFullyClosed.Current, IsTalking(game), Find<VersusPlates>(game)!.winnerPlate.Object.IsActive));

        game.Press(Key.Escape);
        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleResultPanel>(game) != null);
        game.Robot.IsPlaying = false;
        game.Press(Key.Escape);
        Assert.True(pause.ModalFullyClosed.Current);
    }

    [Fact]
    public void Who_leaves_after_the_last_blow_keeps_the_victory()
    {
        using var game = InFight();
        var encounter = game.Resolve<IEncounterInstance>();
        game.Beat(Side.Right);
        game.Step(15);
        game.Press(Key.Escape);
        game.Step(30);
        game.Resolve<PausePanel>().ReturnToMenu();
        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleResultPanel>(game) != null);
        Assert.Same(encounter, game.Resolve<IEncounterInstance>());
    }

    [Fact]
    public void A_double_tap_leaves_no_fight()
    {
        using var game = InFight();
        var encounter = game.Resolve<IEncounterInstance>();
        var pause = game.Resolve<PausePanel>();
        game.Press(Key.Escape);
        game.Until(() => pause.ModalFullyOpen);
        game.Step(15);
        game.Tap(pause.leave.Get<Button>()!);
        game.Tap(pause.sure.Get<Button>()!);
        Assert.True(encounter.CompletionPromise.IsPending());
        game.Step(15);
        game.Tap(pause.sure.Get<Button>()!);
        Assert.False(encounter.CompletionPromise.IsPending());
    }

    [Fact]
    public void Nobody_uses_the_abilities_of_an_alien_that_is_still_to_come()
    {
        using var game = InFight();
        var abilities = game.Resolve<VellAbilityManager>();
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int next = ChooseNextWhileBusy(game), used = -1;
        abilities.OnAbilityUse += (side, alien, _) => used = side == Side.Left ? fighters.LeftIndex : used;
        TapFirst();
        Assert.Equal((-1, false), (used, fighters.LeftIndex == next));

        game.Until(() => fighters.LeftIndex == next);
        TapFirst();
        Assert.Equal(next, used);

        void TapFirst()
        {
            abilities.AbilityMeters[0].AddValue(abilities.AbilityMeters[0].WholeValue);
            game.Tap(abilities.AbilityUIs[0].ActivationButton);
        }
    }

    [Fact]
    public void The_battle_can_be_played_while_the_chosen_alien_waits()
    {
        using var game = InFight();
        ChooseNextWhileBusy(game);
        int moves = 0;
        game.Resolve<IGridInfo>().GridEvents.OnTileMovedHandler += _ => moves++;
        game.Do(game.Robot.Drag([Place(game, 2, 2), Place(game, 3, 2)]));
        game.Tap(game.Resolve<BattleHUD>().pauseGroup.Object.GetInChildren<Button>()!);
        Assert.Equal((1, false), (moves, game.Resolve<PausePanel>().ModalFullyClosed.Current));
        Assert.True(Find<AlienSelectionPanel>(game).IsAlive());
    }

    [Fact]
    public void In_a_pause_the_board_can_t_be_seen_and_a_held_tile_waits_until_it_is_over()
    {
        using var game = InFight();
        int moves = 0;
        game.Resolve<IGridInfo>().GridEvents.OnTileMovedHandler += _ => moves++;
        game.Fingers.Down(1, Place(game, 1, 2));
        game.Step(2);
        MoveTo(2, 2);
        game.Press(Key.Escape);
        game.Step(30);
        MoveTo(3, 2);
        MoveTo(3, 1);
        var shutter = game.Resolve<BattleHUD>().tileDoorAnimator;
        Assert.Equal((0, 1, true), (game.World.Time.Scale, moves, shutter.IsInState(BattleHUD.TileDoorClosed, BattleHUD.TileDoorLayer)));

        game.Press(Key.Escape);
        game.Until(() => game.Resolve<PausePanel>().ModalFullyClosed.Current);
        MoveTo(4, 1);
        Assert.True(moves > 1);
        game.Until(() => shutter.IsInState(BattleHUD.TileDoorOpen, BattleHUD.TileDoorLayer), seconds: 2);

        void MoveTo(int x, int y)
        {
            game.Fingers.Move(1, Place(game, x, y));
            game.Step(3);
        }
    }

    [Fact]
    public void Nobody_sees_the_board_stand_still_while_another_alien_is_chosen()
    {
        using var game = InFight();
        var abilities = game.Resolve<VellAbilityManager>();
        abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
        game.Tap(abilities.SwapUI!.ActivationButton);
        game.Step(30);
        var covers = new List<RaycastHit>();
        EventSystem.Current!.RaycastAll(Place(game, 0, 0), covers);
        Assert.Contains(covers, static cover => cover.Object.Get<Graphic>() is { Color.A: 1 });

        var choice = Find<AlienSelectionPanel>(game)!;
        choice.Cancel();
        game.Until(() => choice.screenGroup.Alpha < 1);
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Fact]
    public void A_tester_who_presses_an_ability_too_early_doesn_t_stop_the_battle()
    {
        using var game = new TestGame();
        game.Robot.IsPlaying = true;
        game.Until(() => Find<AlienSelectionPanel>(game) != null);
        foreach (var team in game.Resolve<VellCombatDebug>().Object.GetAllInChildren<VellCombatDebugUI>(includeInactive: true)) team.UseAbility2();
        game.Until(() => game.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_other_alien_comes_once_the_fight_is_over(bool isChosen)
    {
        using var game = InFight();
        var abilities = game.Resolve<VellAbilityManager>();
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int fighter = fighters.LeftIndex;
        if (isChosen) ChooseNextWhileBusy(game);
        else
        {
            abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
            game.Tap(abilities.SwapUI!.ActivationButton);
        }
        game.Beat(Side.Right);
        game.Until(() => IsTalking(game));
        Assert.Equal((false, fighter, 1), (Find<AlienSelectionPanel>(game).IsAlive(), fighters.LeftIndex, game.World.Time.Scale));
    }

    [Theory]
    [InlineData(Side.Left)]      // the second ability of both first aliens is a blow
    [InlineData(Side.Right)]
    public void A_winner_on_his_way_to_strike_leaves_the_fallen_alone(Side winner)
    {
        using var game = InFight();
        // What the first aliens did when they entered shall be over.
        game.Step(90);
        var duel = game.Resolve<VellCombatSystem>();
        using var enemyRests = duel.RequestAis();
        game.Resolve<VellAbilityManager>().ActivateAbility(winner, 1);
        game.Until(() => duel.GetCharacterControllerForSide(winner).ReadyingAttack);
        game.Beat(winner.Opposite());
        int hits = 0;
        duel.OnReceivedDamage += (_, _) => hits++;

        game.Robot.IsPlaying = true;
        game.Until(() => Find<BattleResultPanel>(game) != null);
        Assert.Equal(0, hits);
    }

    [Fact]
    public void Listeners_that_fail_neither_stop_a_battle_nor_change_its_course()
    {
        Assert.Equal(FramesOfBattle(fails: false), FramesOfBattle(fails: true));

        static int FramesOfBattle(bool fails)
        {
            using var game = new TestGame { ExpectsErrors = fails };
            var (duel, abilities) = (game.Resolve<VellCombatSystem>(), game.Resolve<VellAbilityManager>());
            if (fails)
            {
                duel.OnCombatBegin += static () => throw new InvalidOperationException();
                duel.OnCombatEnd += static _ => throw new InvalidOperationException();
                duel.OnReceivedDamage += static (_, _) => throw new InvalidOperationException();
                abilities.OnAbilityUse += static (_, _, _) => throw new InvalidOperationException();
                abilities.OnAbilityCompleted += static _ => throw new InvalidOperationException();
                game.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += static (_, _) => throw new InvalidOperationException();
                var board = game.Resolve<IGridInfo>().GridEvents;
                board.OnMatchHandler += static (_, _) => throw new InvalidOperationException();
                board.OnTileMovedHandler += static _ => throw new InvalidOperationException();
            }
            int begin = game.World.Time.FrameCount;
            game.Robot.IsPlaying = true;
            game.Until(() => Find<BattleResultPanel>(game) != null);
            return game.World.Time.FrameCount - begin;
        }
    }

    /// <summary>The player's first alien fights.</summary>
    static TestGame InFight()
    {
        var game = new TestGame();
        game.Resolve<AlienSelectionPanel.Pool>().RequestSkipLens();
        var phases = game.Resolve<VellCombatSystem>().CombatPhaseManager;
        game.Robot.IsPlaying = true;
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        game.Robot.IsPlaying = false;
        // Until the doors have risen.
        game.Step(30);
        return game;
    }

    /// <summary>The next alien has to wait until the present one has finished what it does.</summary>
    static int ChooseNextWhileBusy(TestGame game)
    {
        var abilities = game.Resolve<VellAbilityManager>();
        int next = (game.Resolve<VellCharacterBattleManager>().LeftIndex + 1) % 3;
        abilities.ActivateAbility(Side.Left, 0);
        abilities.SwapMeter.AddValue(abilities.SwapMeter.WholeValue);
        game.Tap(abilities.SwapUI!.ActivationButton);
        game.Step(30);
        game.Tap(Find<AlienSelectionPanel>(game)!.Object.GetAllInChildren<AlienSelectionPanelButton>()[next].button);
        game.Until(() => game.World.Time.Scale > 0);
        return next;
    }

    /// <summary>The middle of a cell on the screen.</summary>
    static Vector2 Place(TestGame game, int x, int y)
    {
        var place = game.Resolve<IGridInfo>().GetCellScreenLocation(new(x, y), CellScreenPositionLocation.Center);
        return new(place.X, place.Y);
    }

    static bool IsTalking(TestGame game) => game.Robot.DialogueBox != null;
    static T? Find<T>(TestGame game) where T : class => game.World.Scenes.Find(BattleScene.Name)!.Find<T>(includeInactive: false);
}
