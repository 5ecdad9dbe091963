using Vell.App;
using Vell.Framework.Data;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.Analytics;

public class BattleAnalyticsTests
{
    [Fact]
    public void The_analytics_of_a_battle_report_its_outcome_matched_tiles_abilities_and_swaps()
    {
        using var game = new TestGame();
        int matchedTiles = 0;
        var expectedCounts = new SortedDictionary<string, int>();
        bool hasEnded = false;
        var combatSystem = game.Resolve<VellCombatSystem>();
        // Matches after the end of the fight aren't reported.
        combatSystem.OnCombatBegin += () => game.Resolve<IGridInfo>().GridEvents.OnMatchHandler += (cells, _) => matchedTiles += combatSystem.IsDecided ? 0 : cells.Count;
        game.Resolve<VellAbilityManager>().OnAbilityUse += (side, alienIndex, abilityIndex) =>
        {
            string key = $"equippedalien{alienIndex + 1}power{abilityIndex + 1}usage";
            if (side == Side.Left) expectedCounts[key] = expectedCounts.GetValueOrDefault(key) + 1;
        };
        game.Robot.PlayBattles(1, whenDone: () => hasEnded = true);
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int? lastAlienIndex = null;
        // The robot plays until it has used two different abilities. Then the test swaps the alien and defeats the enemy.
        game.Until(() => CountSwap() && expectedCounts.Count(static use => use.Key.EndsWith("usage")) > 1);
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, fighters.LeftIndex == 0 ? 1 : 0, queued: false));
        CountSwap();
        combatSystem.TakeDamage(Side.Right, combatSystem.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current, animate: true);
        game.Until(() => hasEnded);
        // The events are sent when the scene changes, here to the next battle.
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<VellCombatSystem>() != combatSystem);

        // Opened for shared access, because the games of other tests append to this file at the same time.
        using var file = new StreamReader(File.Open(Path.Combine(TestServer.Shared.Folder, "analytics.jsonl"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        MutableDataContainer[] events = [.. file.ReadToEnd().Split('\n').Where(line => line.Contains(game.World.Device.Id))
            .Select(static line => MutableDataContainer.JSONToMutableDataContainer(line)!)];
        // Sorted, because groups of events are sent in parallel and may arrive in any order. Leaves out the economy's events
        // (econ), which are checked below, and diagnostics (diag).
        Assert.Equal(["attribution", "battleEvent", "battleEvent", "sessionStarted"],
            events.Select(static each => each.GetStringValue("eventtype")!).Where(static type => !type.StartsWith("econ") && !type.StartsWith("diag")).Order());
        string?[] startingTransactionIds = [.. events.Where(static each => each.GetStringValue("econreason") == "StartingProfile").Select(static each => each.GetStringValue("econtransactionid"))];
        // Everything that a new player receives belongs to the same transaction.
        Assert.True(startingTransactionIds.Length > 3);
        Assert.Single(startingTransactionIds.Distinct());
        var battleEndEvent = events.Single(static each => each.GetStringValue("eventsubtype") == "endEncounter");
        Assert.Equal("win", battleEndEvent.GetStringValue("encounteroutcome"));
        Assert.Equal(matchedTiles, battleEndEvent.GetIntValue("numtilesmatched"));
        Assert.Equal(expectedCounts, battleEndEvent.GetKeys()
            .Where(key => (key.EndsWith("usage") || key.EndsWith("numswaps")) && battleEndEvent.GetIntValue(key) > 0)
            .ToDictionary(key => key, key => battleEndEvent.GetIntValue(key)));

        // Counts a swap if the player's alien has changed since the last call. Always returns true, so that it can be part of a condition.
        bool CountSwap()
        {
            if (!fighters.LeftActive) return true;
            string key = $"equippedalien{fighters.LeftIndex + 1}numswaps";
            if (lastAlienIndex is { } previousIndex && previousIndex != fighters.LeftIndex) expectedCounts[key] = expectedCounts.GetValueOrDefault(key) + 1;
            lastAlienIndex = fighters.LeftIndex;
            return true;
        }
    }
}
