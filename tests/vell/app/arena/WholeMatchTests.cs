using Vell.App;
using Vell.Legacy.Arena;

namespace Vell.Tests.App;

public class WholeMatchTests
{
    [Fact]
    public void Touches_alone_lead_through_a_match_of_the_arena()
    {
        using var game = new TestGame(ArenaScene.Entrance.Name);
        game.Until(() => game.World.Scenes.Active?.Name == ArenaScene.Name);
        game.Robot.IsPlaying = true;
        var system = game.World.Scenes.Find(ArenaScene.Name)!.Container.Resolve<CombatSystem>();
        var match = system.StartCombat();
        game.Until(() => !match.IsPending(), seconds: 900);
        Assert.True(match.Result.matchSummary.AllBouts.Sum(bout => bout.NumTilesMatched) > 0);
        game.Until(() => game.World.Scenes.Active?.Name == MenuScene.Name);
    }
}
