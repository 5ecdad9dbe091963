using Vell.App;
using Vell.Game.Tutorial;

namespace Vell.Tests.App;

public class FirstHourTests
{
    [Fact]
    public void A_new_player_begins_with_a_bout_that_gives_the_first_crystal()
    {
        using var game = new TestGame(BattleScene.Name, isLed: true);
        game.FightTo(Side.Right);
        game.Until(() => game.World.Scenes.Active?.Name == MapScene.Name);
        var tracker = game.World.Scenes.Active!.Container.Resolve<TutorialTracker>();
        game.Until(() => tracker.CurrentRequirement.Current is TutorialRequirementOpenLoot);
    }
}
