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
        var usageCounts = new SortedDictionary<string, int>();
        bool hasEnded = false;
        var combatSystem = game.Resolve<VellCombatSystem>();
        combatSystem.OnCombatBegin += () => game.Resolve<IGridInfo>().GridEvents.OnMatchHandler += (cells, _) => matchedTiles += combatSystem.IsDecided ? 0 : cells.Count;
        game.Resolve<VellAbilityManager>().OnAbilityUse += (side, alien, ability) =>
        {
            string key = $"equippedalien{alien + 1}power{ability + 1}usage";
            if (side == Side.Left) usageCounts[key] = usageCounts.GetValueOrDefault(key) + 1;
        };
        game.Robot.PlayBattles(1, () => hasEnded = true);
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int? currentAlien = null;
        game.Until(() => CountChange() && usageCounts.Count(static use => use.Key.EndsWith("usage")) > 1);
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, fighters.LeftIndex == 0 ? 1 : 0, queued: false));
        CountChange();
        combatSystem.TakeDamage(Side.Right, combatSystem.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current, animate: true);
        game.Until(() => hasEnded);
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<VellCombatSystem>() != combatSystem);

        // Opened for shared access, because the games of other tests append to this file at the same time.
        using var file = new StreamReader(File.Open(Path.Combine(TestServer.Shared.Folder, "analytics.jsonl"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        MutableDataContainer[] events = [.. file.ReadToEnd().Split('\n').Where(line => line.Contains(game.World.Device.Id))
            .Select(static line => MutableDataContainer.JSONToMutableDataContainer(line)!)];
        // Sorted, because groups of events are sent in parallel and may arrive in any order.
        Assert.Equal(["attribution", "battleEvent", "battleEvent", "sessionStarted"],
            events.Select(static each => each.GetStringValue("eventtype")!).Where(static type => !type.StartsWith("econ") && !type.StartsWith("diag")).Order());
        string?[] startingTransactions = [.. events.Where(static each => each.GetStringValue("econreason") == "StartingProfile").Select(static each => each.GetStringValue("econtransactionid"))];
        Assert.True(startingTransactions.Length > 3);
        Assert.Single(startingTransactions.Distinct());
        var end = events.Single(static each => each.GetStringValue("eventsubtype") == "endEncounter");
        Assert.Equal("win", end.GetStringValue("encounteroutcome"));
        Assert.Equal(matchedTiles, end.GetIntValue("numtilesmatched"));
        Assert.Equal(usageCounts, end.GetKeys().Where(key => (key.EndsWith("usage") || key.EndsWith("numswaps")) && end.GetIntValue(key) > 0).ToDictionary(key => key, key => end.GetIntValue(key)));

        bool CountChange()
        {
            if (!fighters.LeftActive) return true;
            string key = $"equippedalien{fighters.LeftIndex + 1}numswaps";
            if (currentAlien is { } previousAlien && previousAlien != fighters.LeftIndex) usageCounts[key] = usageCounts.GetValueOrDefault(key) + 1;
            currentAlien = fighters.LeftIndex;
            return true;
        }
    }
}
