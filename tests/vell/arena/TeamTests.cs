/*
 * Checks what a team does with its fighting alien: the passive logic that comes and goes with it,
 * the attacks that board matches queue, the points for each kind of win, and the purchase of
 * equipment tiles. Most tests build a TestArena, change one thing on the left team and read the
 * result from its facade. Passive logic is made visible by replacing an ability's template with a
 * single component, which is then searched for beneath the team's scene object. Disposing the
 * arena also fails the test if an error was logged.
 */
using Vell.App.Debug;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class TeamTests
{
    [Fact]
    public void Passive_abilities_belong_to_the_fighting_alien_and_are_replaced_when_it_changes()
    {
        // Replaces the passive ability that both aliens have.
        using var arena = new TestArena(("Templates/Arena/short_fuse.json", """{ "type": "ArenaProbe" }"""));
        var team = arena.Left.CombatTeam;
        var secondAlien = team.TorkInstances[1];
        // The arena's constructor has already chosen the first alien, so its probe exists before
        // any frame. A second probe would mean that the waiting alien got its passive ability too.
        Assert.Same(arena.LeftTork, Assert.Single(FindProbes()).Tork);
        // The view is taken from the live instance, so this must come first. It is kept to show
        // later that the swap deactivates the old alien's view.
        arena.LeftTork.DisplayLiveInstance();
        var view = arena.LeftTork.LiveInstance.Current!.TorkAnimationRig.Object;

        team.SetCurrentCombatTorkInstance(secondAlien);
        // A frame runs before the probes are counted, because the old alien's probe has to be
        // gone. After the last swap below no frame is needed, as the list was already empty.
        arena.Step();
        Assert.Same(secondAlien, Assert.Single(FindProbes()).Tork);
        Assert.False(view.IsActive);

        team.ClearAllCombatLogic();
        arena.Step();
        Assert.Empty(FindProbes());
        // The logic was already cleared, which must cause no error when its alien leaves.
        team.SetCurrentCombatTorkInstance(team.TorkInstances[0]);
        Assert.Single(FindProbes());

        // Searches only the left team, because the right team's alien has the same replaced
        // ability and a probe of its own.
        List<ArenaProbe> FindProbes() => arena.Left.Object.GetAllInChildren<ArenaProbe>();
    }

    [Fact]
    public void Passive_logic_targets_the_opponent_from_the_first_bout_on()
    {
        // Replaces the passive ability of all aliens.
        using var arena = new TestArena(("Templates/Arena/short_fuse.json", """{ "type": "TargetSelector" }"""));
        // The arena chooses the left alien before the right one, so this covers logic that is
        // spawned before its opponent is chosen.
        Assert.Same(arena.RightTork, TargetOf(arena.Left));
        Assert.Same(arena.LeftTork, TargetOf(arena.Right));

        // Single throws unless there is exactly one target, so the number of targets is checked as
        // well.
        static CombatTorkInstance TargetOf(TeamFacade team) => team.Object.GetInChildren<TargetSelector>()!.CurrentValidTorkTargets.Current.Single();
    }

    [Theory]
    [InlineData("TileStrength", TorkSequenceType.BaseBurst, TileColor.blue)]
    [InlineData("TileSmart", TorkSequenceType.BaseStamina, TileColor.yellow)]
    [InlineData("TileSpeed", TorkSequenceType.TorkBalanced, TileColor.red)]
    [InlineData("TileRelic", TorkSequenceType.None, TileColor.green)]
    public void Tile_matches_of_the_player_queue_attacks_and_charge_techniques_of_the_same_colour(string tile, TorkSequenceType expectedAttack, TileColor colour)
    {
        using var arena = new TestArena();
        arena.Step();
        // Adds a technique for each colour.
        foreach (var chargeColour in Enum.GetValues<TileColor>())
            arena.LeftTork.CombatAbilityGroup.AddEquipment(new() { ChargeAmount = 9, ChargeColor = chargeColour });
        // The lock must be held before the first match, and it lasts until Finish is called.
        var attackLock = arena.Left.Get<VellGridOutputHandler>()!.RequestLockAttackGainLens();
        var board = arena.Container.Resolve<SimulatedBoard>();

        // While attacks are locked, matches have no effect. RhythmSystemInfo is the queue of a team's attacks.
        board.Match(arena.Tile(tile), count: 5);
        // The two matches have different sizes, so the 4 tiles expected below prove that the
        // queued attack comes from the second match alone.
        Assert.Equal(0, arena.Left.RhythmSystemInfo.AttacksInQueue.Current);
        attackLock.Finish();
        board.Match(arena.Tile(tile), count: 4);

        // None marks a tile without an attack: for TileRelic the queue must stay empty and no
        // technique may gain charge.
        bool isAttack = expectedAttack != TorkSequenceType.None;
        Assert.Equal(isAttack, arena.Left.RhythmSystemInfo.PeekAttack(out var queuedAttack));
        if (isAttack) Assert.Equal((expectedAttack, 4), (queuedAttack.torkSequenceType, queuedAttack.tiles));
        // The alien's own techniques are still in the group and must follow the same rule. With
        // TileSmart, yellow techniques have 4 and the others 0.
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
        // Two burst wins count double, which gives 4 + 1 + 1 = 6. The five draws only raise their
        // own counter.
        Assert.Equal(2 * 2 + 1 + 1, score.TotalScore.Current);
        Assert.Equal(5, score.NumberOfDraws.Current);
    }

    [Fact]
    public void Power_of_the_right_colour_buys_a_leaders_equipment_tile_and_the_rest_is_kept()
    {
        using var arena = new TestArena();
        var leader = arena.Left.CombatTeam.CurrentCombatCharacter!;
        var relic = arena.Tile("TileRelic");
        var ability = new BoardAbilityInstance.Factory().Create(
            leader.combatAbilityPowerMessenger, new Equipment(relic), combatEquipmentInstance: null!, icon: null);

        // The tile costs 5 red power.
        leader.combatAbilityPowerMessenger.PowerUp(TileColor.red, power: 4);
        // Blue power alone would cover the price, so the failed purchase shows that only the
        // equipment's colour counts.
        leader.combatAbilityPowerMessenger.PowerUp(TileColor.blue, power: 9);
        Assert.Null(ability.TryBuyGRBTileData());
        leader.combatAbilityPowerMessenger.PowerUp(TileColor.red, power: 2);
        // 4 + 2 = 6 red power now covers the price of 5, and 1 is left.
        Assert.Same(relic, ability.TryBuyGRBTileData()!.Value.tileToSpawn);
        Assert.Equal(1, ability.CurrentPower);
    }

    sealed record Equipment(VellTileData TileToSpawn) : IBoardEquipment
    {
        public TileColor Colour => TileColor.red;
        public int Cost => 5;
    }
}
