using Vell.App;

namespace Vell.Tests.App;

public class ShortStartTests
{
    [Fact]
    public void A_start_that_fails_can_be_tried_again_with_a_tap()
    {
        var game = new VellGame();
        var broken = new SceneDefinition(BattleScene.Name, static _ => throw new FormatException("bad day"));
        game.World.Scenes.Register(broken);
        game.World.Scenes.Load(StartScene.Name);
        var panel = game.World.Scenes.Find<LoadingPanel>()!;
        var input = new InputState();
        Until(() => panel.LoadingMessage.Text.Length > 0);
        Assert.True(panel.IsDisplayingLoadScreen);

        game.World.Scenes.Register(BattleScene.Definition);
        input.Touches.Add(new(0, TouchPhase.Began, default));
        Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
        game.Quit();

        void Until(Func<bool> condition)
        {
            for (int frame = 0; !condition(); frame++)
            {
                Assert.True(frame < 600, "This never happens");
                game.World.Frame(1 / 30d, input);
            }
        }
    }
}
