using Vell.App.Debug;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TurnTests
{
    [Fact]
    public void The_match_timer_starts_with_the_first_move_and_a_lock_can_delay_the_end_of_the_turn()
    {
        using var arena = new TestArena();
        arena.Step();
        var turn = arena.Left.CharacterTurnControl.PrepareTurnAction();
        var board = arena.Container.Resolve<SimulatedBoard>();
        // Ten seconds without a move.
        arena.Step(300);
        Assert.Equal(1, arena.Left.MatchTimer.TimeLeftNormalized.Current);

        board.Match(arena.Tile("TileSpeed"), count: 3);
        arena.Step(100);
        // The time isn't up yet.
        Assert.False(board.IsLocked);
        var turnLock = arena.Spawn<LockInPrepareAction>();
        arena.Step(100);
        Assert.True(board.IsLocked && turn.IsPending());
        // A match after the time is up no longer adds an attack to the team's queue, which is called RhythmSystemInfo.
        board.Match(arena.Tile("TileSpeed"), count: 3);
        Assert.Equal(1, arena.Left.RhythmSystemInfo.AttacksInQueue.Current);
        turnLock.Enabled = false;
        Assert.False(turn.IsPending());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_opponents_technique_ends_the_players_turn_only_if_it_decides_the_bout(bool hasMoved)
    {
        using var arena = new TestArena();
        arena.Step();
        var turn = arena.Left.CharacterTurnControl.PrepareTurnAction();
        arena.RightTork.CombatAbilityGroup.CombatAbilities[0].RunAbility();
        arena.Step(5);
        Assert.False(arena.Container.Resolve<SimulatedBoard>().IsLocked);

        if (hasMoved) arena.Container.Resolve<SimulatedBoard>().Match(arena.Tile("TileSpeed"), count: 3);
        arena.Step(5);
        // An alien without health has lost the bout.
        arena.LeftTork.GetMeter(CombatTorkMeterType.Burst).SetValue(0);
        arena.Step(60);
        Assert.False(turn.IsPending());
    }

    [Fact]
    public void A_technique_can_replace_the_matching_phase_for_either_side()
    {
        using var arena = new TestArena();
        arena.Step();
        // Gives each alien a single technique, which is charged.
        foreach (var tork in (CombatTorkInstance[])[arena.LeftTork, arena.RightTork])
        {
            tork.CombatAbilityGroup.Clear();
            tork.CombatAbilityGroup.AddEquipment(new() { ChargeAmount = 1, AbilityLogic = new(TestArena.Logic), Usage = new() { ReplacesMatchPhase = true } });
            tork.CombatAbilityGroup.Charge(TileColor.blue, 1);
        }

        var leftTurn = arena.Left.CharacterTurnControl.PrepareTurnAction();
        arena.Step(2);
        var technique = arena.LeftTork.CombatAbilityGroup.CombatAbilities[0];
        Assert.True(technique.Usable.Current);
        technique.RunAbility();
        arena.Step(2);
        Assert.False(leftTurn.IsPending());
        // Charged again, but it has already been used in this turn.
        technique.Meter.SetValue(1);
        arena.Step();
        Assert.False(technique.Usable.Current);
        Assert.Single(arena.Left.Object.GetInChildren<ArenaProbe>()!.Calls);

        // The opponent uses its technique by itself.
        var rightTurn = arena.Right.CharacterTurnControl.PrepareTurnAction();
        arena.Step(40);
        Assert.False(rightTurn.IsPending());
        Assert.Same(arena.RightTork, arena.Right.Object.GetInChildren<ArenaProbe>()!.Tork);
        Assert.Equal(0, arena.Right.RhythmSystemInfo.AttacksInQueue.Current);
    }
}
