/*
 * Checks when dispatchers fire: on satisfied conditions, tile matches, round phases or a change of
 * alien. Each test spawns a dispatcher, then counts or records its dispatches while it changes the
 * state the dispatcher watches. What matters is the number of dispatches, so every test also
 * includes changes that must not cause one.
 */
using Vell.App.Debug;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class DispatcherTests
{
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void Logic_runs_each_time_its_conditions_become_true_or_only_once_on_request(bool fireOnce, int expectedCalls)
    {
        using var arena = new TestArena();
        // The vault starts with one point, so the condition is false at first and nothing may run
        // yet. Condition and probe are added to the template, so they are in place when the
        // dispatcher is spawned.
        var dispatcher = arena.Spawn<OnDispatcherConditionsSatisfied>(pointsInVault: 1, (dispatcher, template) =>
        {
            dispatcher.fireOnce = fireOnce;
            template.Add<PointVaultIsEmptyCondition>().pointVault = template.Get<CVXPointVault>()!;
            template.Add<ArenaProbe>();
        });
        var calls = dispatcher.Get<ArenaProbe>()!.Calls;
        Assert.Empty(calls);

        // Empties and fills the vault twice.
        for (int i = 0; i < 2; i++)
        {
            // Withdrawing the only point makes the condition true and runs the logic. The deposit
            // makes it false again, without which the second withdrawal would be no new change.
            dispatcher.Vault().TryWithdraw(1);
            dispatcher.Vault().Deposit(PointVaultTypes.Generic, 1);
        }
        Assert.Equal(expectedCalls, calls.Count);
    }

    [Theory]
    [InlineData(3, 2)]
    [InlineData(1, 7)]
    [InlineData(8, 0)]
    public void A_match_dispatches_once_for_each_full_group_of_the_required_number_of_tiles(int tilesPerGroup, int expectedCount)
    {
        using var arena = new TestArena();
        // 7 tiles in groups of 3 give 2 dispatches, and the tile left over is ignored. In groups
        // of 8 they give none.
        var dispatcher = arena.Spawn<OnGlobalTileMatchDispatcher>(pointsInVault: 0, (dispatcher, _) =>
            (dispatcher.matchingTileTag, dispatcher.matchesToDispatch) = (TileTags.blueCharge, tilesPerGroup));
        int count = 0;
        dispatcher.OnDispatch += () => count++;
        var board = arena.Container.Resolve<SimulatedBoard>();
        // Only the second match has the required tag.
        board.Match(arena.Tile("TileSpeed"), count: 9);
        board.Match(arena.Tile("TileStrength"), count: 7);
        Assert.Equal(expectedCount, count);
    }

    [Theory]
    [InlineData(false, "2")]
    [InlineData(true, "2 3")]
    public void A_round_dispatcher_fires_in_its_round_and_in_every_later_one_if_it_repeats(bool repeats, string expectedRounds)
    {
        using var arena = new TestArena();
        var dispatcher = arena.Spawn<RoundDispatcher>(pointsInVault: 0, (dispatcher, _) =>
            (dispatcher.phaseToTrigger, dispatcher.roundNumber, dispatcher.repeatEverRoundAfter) = (TorkCombatRoundPhase.Match, 2, repeats));
        var info = arena.System.CombatTurnManager.encounterInfo;
        var rounds = new List<int>();
        dispatcher.OnDispatch += () => rounds.Add(info.Current.BoutInfo.RoundInfo.RoundNumber);

        // Every round passes through all its phases, but only the match phase may fire. A
        // dispatcher that ignored the phase would put the same round into the list several times.
        for (int number = 1; number <= 3; number++)
            foreach (var phase in Enum.GetValues<TorkCombatRoundPhase>())
                info.UpdateValue(new(default, new(1, TorkCombatBoutPhase.Round, new(number, phase))));
        // The bout is already being scored, so the round doesn't count.
        info.UpdateValue(new(default, new(1, TorkCombatBoutPhase.Score, new(2, TorkCombatRoundPhase.Match))));

        Assert.Equal(expectedRounds, string.Join(' ', rounds));
    }

    [Fact]
    public void Type_advantage_is_compared_again_whenever_another_alien_fights()
    {
        // All aliens of this arena have the same type, so neither side has an advantage.
        using var arena = new TestArena();
        int advantageDispatches = 0, neutralDispatches = 0;
        // The handlers are attached after spawning, so a comparison made during the spawn isn't
        // counted. The one neutral dispatch comes from the change of alien below.
        arena.Spawn<TorkTypeAdvantageDispatcher>(pointsInVault: 0, (dispatcher, _) => dispatcher.dispatchOnAdvantage = true).OnDispatch += () => advantageDispatches++;
        arena.Spawn<TorkTypeAdvantageDispatcher>(pointsInVault: 0, (dispatcher, _) => dispatcher.dispatchOnNeutral = true).OnDispatch += () => neutralDispatches++;
        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        Assert.Equal(0, advantageDispatches);
        Assert.Equal(1, neutralDispatches);
    }
}
