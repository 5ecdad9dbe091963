using Vell.App.Debug;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TeamTests
{
    [Fact]
    public void Passive_abilities_belong_to_the_fighting_alien_and_are_replaced_when_it_changes()
    {
        using var arena = new TestArena(("Templates/Arena/short_fuse.json", """{ "type": "ArenaProbe" }"""));
        var team = arena.Left.CombatTeam;
        var second = team.TorkInstances[1];
        Assert.Same(arena.LeftTork, Assert.Single(Probes()).Tork);
        arena.LeftTork.DisplayLiveInstance();
        var view = arena.LeftTork.LiveInstance.Current!.TorkAnimationRig.Object;

        team.SetCurrentCombatTorkInstance(second);
        arena.Step();
        Assert.Same(second, Assert.Single(Probes()).Tork);
        Assert.False(view.IsActive);

        team.ClearAllCombatLogic();
        arena.Step();
        Assert.Empty(Probes());
        // The logic was already cleared, which must cause no error when its alien leaves.
        team.SetCurrentCombatTorkInstance(team.TorkInstances[0]);
        Assert.Single(Probes());

        List<ArenaProbe> Probes() => arena.Left.Object.GetAllInChildren<ArenaProbe>();
    }

    [Fact]
    public void Passive_logic_targets_the_opponent_from_the_first_bout_on()
    {
        using var arena = new TestArena(("Templates/Arena/short_fuse.json", """{ "type": "TargetSelector" }"""));
        Assert.Same(arena.RightTork, TargetOf(arena.Left));
        Assert.Same(arena.LeftTork, TargetOf(arena.Right));

        static CombatTorkInstance TargetOf(TeamFacade team) => team.Object.GetInChildren<TargetSelector>()!.CurrentValidTorkTargets.Current.Single();
    }

    [Theory]
    [InlineData("TileStrength", TorkSequenceType.BaseBurst, TileColor.blue)]
    [InlineData("TileSmart", TorkSequenceType.BaseStamina, TileColor.yellow)]
    [InlineData("TileSpeed", TorkSequenceType.TorkBalanced, TileColor.red)]
    [InlineData("TileRelic", TorkSequenceType.None, TileColor.green)]
    public void Tile_matches_of_the_player_queue_attacks_and_charge_techniques_of_the_same_colour(string tile, TorkSequenceType attack, TileColor colour)
    {
        using var arena = new TestArena();
        arena.Step();
        foreach (var color in Enum.GetValues<TileColor>())
            arena.LeftTork.CombatAbilityGroup.AddEquipment(new() { ChargeAmount = 9, ChargeColor = color });
        var hold = arena.Left.Get<VellGridOutputHandler>()!.RequestLockAttackGainLens();
        var board = arena.Container.Resolve<SimulatedBoard>();

        board.Match(arena.Tile(tile), 5);
        Assert.Equal(0, arena.Left.RhythmSystemInfo.AttacksInQueue.Current);
        hold.Finish();
        board.Match(arena.Tile(tile), 4);

        bool isAttack = attack != TorkSequenceType.None;
        Assert.Equal(isAttack, arena.Left.RhythmSystemInfo.PeekAttack(out var queuedAttack));
        if (isAttack) Assert.Equal((attack, 4), (queuedAttack.torkSequenceType, queuedAttack.tiles));
        Assert.All(arena.LeftTork.CombatAbilityGroup.CombatAbilities, technique =>
            Assert.Equal(isAttack && technique.ChargeColor == colour ? 4 : 0, technique.Meter.CurrentValue.Current));
        Assert.Equal(0, arena.Right.RhythmSystemInfo.AttacksInQueue.Current);
    }

    [Fact]
    public void A_burst_finish_scores_two_points_any_other_win_one_and_a_draw_none()
    {
        var score = new EncounterScore();
        score.AddBurstFinish(2);
        score.AddRingOutFinish(1);
        score.AddStaminaFinish(1);
        score.AddDraw(5);
        Assert.Equal((6, 5), (score.TotalScore.Current, score.NumberOfDraws.Current));
    }

    [Fact]
    public void Power_of_the_right_colour_buys_a_leaders_equipment_tile_and_the_rest_is_kept()
    {
        using var arena = new TestArena();
        var leader = arena.Left.CombatTeam.CurrentCombatCharacter!;
        var relic = arena.Tile("TileRelic");
        var ability = new BoardAbilityInstance.Factory().Create(leader.combatAbilityPowerMessenger, new Equipment(relic), null!, null);

        leader.combatAbilityPowerMessenger.PowerUp(TileColor.red, 4);
        leader.combatAbilityPowerMessenger.PowerUp(TileColor.blue, 9);
        Assert.Null(ability.TryBuyGRBTileData());
        leader.combatAbilityPowerMessenger.PowerUp(TileColor.red, 2);
        Assert.Same(relic, ability.TryBuyGRBTileData()!.Value.tileToSpawn);
        Assert.Equal(1, ability.CurrentPower);
    }

    sealed record Equipment(VellTileData TileToSpawn) : IBoardEquipment
    {
        public TileColor Colour => TileColor.red;
        public int Cost => 5;
    }
}
