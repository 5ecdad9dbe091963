using Vell.Game.Analytics;
using Vell.Game.Services;

namespace Vell.Tests.Analytics;

public class AnalyticsDataTests
{
    [Fact]
    public void The_battle_ID_and_the_average_matches_per_round_survive_a_restart()
    {
        using var test = new TestWorld();
        Assert.Equal((0, 0), (Start().BattleID, Start().AverageTileMatchesPerRound));
        var first = Start();
        first.BattleID = 7;
        first.RecordBattleTileMatches(3, 10);
        first.RecordBattleTileMatches(1, 4);
        Assert.Equal((7, 3.5f), (Start().BattleID, Start().AverageTileMatchesPerRound));

        AnalyticsDataManager Start()
        {
            var container = test.World.Scenes.CreateEmpty("Run").Container;
            container.Install<SaveManagerInstaller>();
            return container.Instantiator.Create<AnalyticsDataManager>();
        }
    }
}
