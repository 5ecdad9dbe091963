/*
 * Plays one battle with the robot, counts what happens through the game's own events, and compares
 * the counts with what the shared server wrote to its analytics file. The test steps in twice, to
 * change the alien and to defeat the enemy, so that the battle contains a change and ends in a
 * win. The file is read after the next battle has loaded, because the events are sent when the
 * scene changes.
 */
using Vell.App;
using Vell.Framework.Data;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Server.Testing;
using Vell.Tests.App;

namespace Vell.Tests.Analytics;

public class PlayedSessionTests
{
    [Fact]
    public void The_server_hears_of_a_battle_what_happened_in_it()
    {
        using var game = new TestGame();
        int matched = 0;
        var uses = new SortedDictionary<string, int>();
        bool hasEnded = false;
        var duel = game.Resolve<VellCombatSystem>();
        // Adds nothing once the fight is decided, as the reported number leaves out later matches.
        duel.OnCombatBegin += () => game.Resolve<IGridInfo>().GridEvents.OnMatchHandler += (cells, _) => matched += duel.IsDecided ? 0 : cells.Count;
        game.Resolve<VellAbilityManager>().OnAbilityUse += (side, alien, ability) =>
        {
            // The indexes start at 0 and the reported names at 1: alien 0 with ability 1 gives
            // equippedalien1power2usage.
            string key = $"equippedalien{alien + 1}power{ability + 1}usage";
            if (side == Side.Left) uses[key] = uses.GetValueOrDefault(key) + 1;
        };
        game.Robot.Fight(1, () => hasEnded = true);
        var fighters = game.Resolve<VellCharacterBattleManager>();
        int? present = null;
        // CountChange comes first so that it runs at every check and misses no change by the
        // robot.
        game.Until(() => CountChange() && uses.Count(static use => use.Key.EndsWith("usage")) > 1);
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Left, fighters.LeftIndex == 0 ? 1 : 0, queued: false));
        CountChange();
        duel.TakeDamage(Side.Right, duel.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current, animate: true);
        game.Until(() => hasEnded);
        // The scene name alone would also fit the old battle, so a different combat system marks
        // the new one.
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<VellCombatSystem>() != duel);

        // Other games write there at the same time.
        using var file = new StreamReader(File.Open(Path.Combine(TestServer.Shared.Folder, "analytics.jsonl"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        MutableDataContainer[] told = [.. file.ReadToEnd().Split('\n').Where(line => line.Contains(game.World.Device.Id))
            .Select(static line => MutableDataContainer.JSONToMutableDataContainer(line)!)];
        // Groups are sent side by side.
        Assert.Equal(["attribution", "battleEvent", "battleEvent", "sessionStarted"],
            told.Select(static each => each.GetStringValue("eventtype")!).Where(static type => !type.StartsWith("econ") && !type.StartsWith("diag")).Order());
        string?[] starting = [.. told.Where(static each => each.GetStringValue("econreason") == "StartingProfile").Select(static each => each.GetStringValue("econtransactionid"))];
        Assert.True(starting.Length > 3);
        Assert.Single(starting.Distinct());
        var end = told.Single(static each => each.GetStringValue("eventsubtype") == "endEncounter");
        Assert.Equal("win", end.GetStringValue("encounteroutcome"));
        Assert.Equal(matched, end.GetIntValue("numtilesmatched"));
        // Drops counters at zero, because uses has no entry for what never happened.
        Assert.Equal(uses, end.GetKeys().Where(key => (key.EndsWith("usage") || key.EndsWith("numswaps")) && end.GetIntValue(key) > 0).ToDictionary(key => key, key => end.GetIntValue(key)));

        bool CountChange()
        {
            if (!fighters.LeftActive) return true;
            string key = $"equippedalien{fighters.LeftIndex + 1}numswaps";
            // The first call has nothing to compare with and just remembers the alien.
            if (present is { } last && last != fighters.LeftIndex) uses[key] = uses.GetValueOrDefault(key) + 1;
            present = fighters.LeftIndex;
            return true;
        }
    }
}
