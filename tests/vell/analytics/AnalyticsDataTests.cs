/*
 * Checks that the battle ID and the match average are saved, by reading them through newly created
 * managers.
 */
using Vell.Game.Analytics;
using Vell.Game.Services;

namespace Vell.Tests.Analytics;

public class AnalyticsDataTests
{
    [Fact]
    public void The_battle_ID_and_the_average_matches_per_round_survive_a_restart()
    {
        using var test = new TestWorld();
        Assert.Equal((0, 0), (StartGame().BattleID, StartGame().AverageTileMatchesPerRound));
        var firstGame = StartGame();
        firstGame.BattleID = 7;
        firstGame.RecordBattleTileMatches(rounds: 3, tileMatches: 10);
        firstGame.RecordBattleTileMatches(rounds: 1, tileMatches: 4);
        // The average weighs the rounds: (10 + 4) / (3 + 1) = 3.5. Averaging both battles'
        // averages would give about 3.67.
        Assert.Equal((7, 3.5f), (StartGame().BattleID, StartGame().AverageTileMatchesPerRound));

        // Each call builds a new container in the same test world.
        AnalyticsDataManager StartGame()
        {
            var container = test.World.Scenes.CreateEmpty("Run").Container;
            container.Install<SaveManagerInstaller>();
            return container.Instantiator.Create<AnalyticsDataManager>();
        }
    }
}
