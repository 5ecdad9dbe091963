/*
 * Plays one story bout to its end in a first game, then starts a second game on the same data
 * folder and compares. The node's completion and the description of the random opponents must come
 * out the same, which shows that both were stored and not made anew. The helpers read either game
 * in the same way, so the two sessions can be compared as plain text.
 */
using Vell.App;
using Vell.Game.WorldMap;
using Vell.Tests.App;

namespace Vell.Tests.WorldMap;

public class MapBoutTests
{
    [Fact]
    public void A_won_map_bout_and_the_randomly_chosen_opponents_survive_a_restart()
    {
        using var folder = new DeviceFolder();
        string opponents;
        // The block ends the first game before the second one opens the same folder.
        using (var game = new TestGame(dataFolder: folder.Path))
        {
            opponents = DescribeOpponents(game);
            var progress = GetStoryProgress(game);
            var (zone, node) = GetFirstNode(progress);
            // The encounter must be pending before the battle scene loads. The wait below checks
            // that the scene has taken over this very instance.
            game.Resolve<WorldMapEncounterHandler>().SetupEncounter(node, zone, progress, GameMode.WorldMapStory);
            game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(BattleScene.Name);
            game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name && game.Resolve<IEncounterInstance>() == game.Resolve<PendingEncounterManager>().PendingEncounter);
            // Until the right side, the opponent, has lost.
            game.FightUntilDefeatOf(Side.Right);

            // One result comes from the battle, the other one from the server.
            var results = new List<WorldMapEncounterResult>();
            // Popping takes a result out of the progress, and the two arrive at different times,
            // so they are collected over several frames.
            game.Until(() =>
            {
                if (progress.PopEncounterResult() is { } result) results.Add(result);
                return results.Count == 2;
            });
            Assert.All(results, result => Assert.Equal((EncounterOutcome.win, zone.Id, node.Id), (result.Outcome, result.ZoneId, result.NodeId)));
        }

        using (var game = new TestGame(dataFolder: folder.Path))
        {
            var (zone, node) = GetFirstNode(GetStoryProgress(game));
            // If nothing was stored, the save is null, which isn't equal to Complete either, so
            // the test fails without an exception.
            Assert.Equal(WorldMapNodeState.Complete, GetStoryProgress(game).GetExistingNodeSave(zone.Id, node.Id)?.State);
            Assert.Equal(opponents, DescribeOpponents(game));
        }
    }

    static WorldMapProgress GetStoryProgress(TestGame game) => game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress("MapTrainingMode")!;

    static (IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node) GetFirstNode(WorldMapProgress progress) =>
        (progress.MapData.Zones[0], (IWorldMapNodeEncounterData)progress.MapData.Zones[0].Nodes[0]);

    /// <summary>Describes the week's circus and the day's quick bouts, which are chosen at random.</summary>
    static string DescribeOpponents(TestGame game) => string.Join('\n',
    [
        .. game.Resolve<VellGalaxyMapDatabase>().MapHeroMode!.Zones.SelectMany(static zone => zone.Nodes).Cast<IWorldMapNodeEncounterData>().Select(DescribeOpponent),
        $"{game.Resolve<VellHeroModeScheduler>().GetHeroModeUiInfo()}",
        .. game.Resolve<QuickPlayManager>().Encounters.Select(static bout =>
            $"{((EncounterSourceQuickPlay)bout.EncounterSource).QuickplayOpponentBaseID} {bout.DifficultyNumber} {bout.EncounterEnvironment!.BaseID}"),
    ]);

    static string DescribeOpponent(IWorldMapNodeEncounterData node) =>
        string.Join(',', node.EnemyInstance.AlienLoadoutTemplates.Select(static alien => alien.AlienBase.BaseID));
}
