using Vell.App.Debug;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TeamTests
{
    [Fact]
    public void Passive_abilities_work_for_the_alien_that_fights_and_go_with_it()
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
        // The ones that are gone are not missed.
        team.SetCurrentCombatTorkInstance(team.TorkInstances[0]);
        Assert.Single(Probes());

        List<ArenaProbe> Probes() => arena.Left.Object.GetAllInChildren<ArenaProbe>();
    }

    [Fact]
    public void Logic_finds_its_opponent_from_the_first_bout_on()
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
    public void Matches_of_the_player_become_attacks_and_charge_techniques_of_their_colour(string tile, TorkSequenceType attack, TileColor colour)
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

        bool attacks = attack != TorkSequenceType.None;
        Assert.Equal(attacks, arena.Left.RhythmSystemInfo.PeekAttack(out var made));
        if (attacks) Assert.Equal((attack, 4), (made.torkSequenceType, made.tiles));
        Assert.All(arena.LeftTork.CombatAbilityGroup.CombatAbilities, technique =>
            Assert.Equal(attacks && technique.ChargeColor == colour ? 4 : 0, technique.Meter.CurrentValue.Current));
        Assert.Equal(0, arena.Right.RhythmSystemInfo.AttacksInQueue.Current);
    }

    [Fact]
    public void A_burst_counts_double_and_a_draw_nothing()
    {
        var score = new EncounterScore();
        score.AddBurstFinish(2);
        score.AddRingOutFinish(1);
        score.AddStaminaFinish(1);
        score.AddDraw(5);
        Assert.Equal((6, 5), (score.TotalScore.Current, score.NumberOfDraws.Current));
    }

    [Fact]
    public void Power_buys_the_tile_of_a_leaders_equipment_and_what_is_left_over_stays()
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
