using Vell.App.Debug;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class DispatcherTests
{
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void Logic_starts_each_time_its_conditions_come_to_hold(bool fireOnce, int expected)
    {
        using var arena = new TestArena();
        var dispatcher = arena.Spawn<OnDispatcherConditionsSatisfied>(1, (dispatcher, template) =>
        {
            dispatcher.fireOnce = fireOnce;
            template.Add<PointVaultIsEmptyCondition>().pointVault = template.Get<CVXPointVault>()!;
            template.Add<ArenaProbe>();
        });
        var calls = dispatcher.Get<ArenaProbe>()!.Calls;
        Assert.Empty(calls);

        for (int i = 0; i < 2; i++)
        {
            dispatcher.Vault().TryWithdraw(1);
            dispatcher.Vault().Deposit(PointVaultTypes.Generic, 1);
        }
        Assert.Equal(expected, calls.Count);
    }

    [Theory]
    [InlineData(3, 2)]
    [InlineData(1, 7)]
    [InlineData(8, 0)]
    public void One_match_of_seven_may_count_for_several(int tiles, int dispatched)
    {
        using var arena = new TestArena();
        var dispatcher = arena.Spawn<OnGlobalTileMatchDispatcher>(0, (dispatcher, _) =>
            (dispatcher.matchingTileTag, dispatcher.matchesToDispatch) = (TileTags.blueCharge, tiles));
        int count = 0;
        dispatcher.OnDispatch += () => count++;
        var board = arena.Container.Resolve<SimulatedBoard>();
        board.Match(arena.Tile("TileSpeed"), 9);
        board.Match(arena.Tile("TileStrength"), 7);
        Assert.Equal(dispatched, count);
    }

    [Theory]
    [InlineData(false, "2")]
    [InlineData(true, "2 3")]
    public void Logic_waits_for_its_round(bool repeats, string expected)
    {
        using var arena = new TestArena();
        var dispatcher = arena.Spawn<RoundDispatcher>(0, (dispatcher, _) =>
            (dispatcher.phaseToTrigger, dispatcher.roundNumber, dispatcher.repeatEverRoundAfter) = (TorkCombatRoundPhase.Match, 2, repeats));
        var info = arena.System.CombatTurnManager.encounterInfo;
        var heard = new List<int>();
        dispatcher.OnDispatch += () => heard.Add(info.Current.BoutInfo.RoundInfo.RoundNumber);

        for (int number = 1; number <= 3; number++)
            foreach (var phase in Enum.GetValues<TorkCombatRoundPhase>())
                info.UpdateValue(new(default, new(1, TorkCombatBoutPhase.Round, new(number, phase))));
        info.UpdateValue(new(default, new(1, TorkCombatBoutPhase.Score, new(2, TorkCombatRoundPhase.Match))));

        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void Types_are_weighed_anew_with_every_alien()
    {
        // All are of one type here.
        using var arena = new TestArena();
        var (advantage, even) = (Count(dispatcher => dispatcher.dispatchOnAdvantage = true), Count(dispatcher => dispatcher.dispatchOnNeutral = true));
        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        Assert.Equal((0, 1), (advantage.Count, even.Count));

        List<bool> Count(Action<TorkTypeAdvantageDispatcher> prepare)
        {
            var heard = new List<bool>();
            arena.Spawn<TorkTypeAdvantageDispatcher>(0, (dispatcher, _) => prepare(dispatcher)).OnDispatch += () => heard.Add(true);
            return heard;
        }
    }
}
