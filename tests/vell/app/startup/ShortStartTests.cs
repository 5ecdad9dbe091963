/*
 * Runs a whole game frame by frame while its battle scene fails to load, either at launch or after
 * one good battle, then registers a working definition and taps. Each stage polls the world
 * through one local helper, which also delivers the shared input, so the tap reaches the game with
 * the next frame.
 */
using Vell.App;

namespace Vell.Tests.App;

public class ShortStartTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_no_battle_can_be_loaded_a_tap_begins_again(bool startsWell)
    {
        var game = new VellGame();
        var input = new InputState();
        var broken = new SceneDefinition(BattleScene.Name, static _ => throw new FormatException("bad day"));
        if (!startsWell) game.World.Scenes.Register(broken);
        game.Open();
        if (startsWell)
        {
            Until(IsInBattle);
            game.World.Scenes.Register(broken);
            game.World.Scenes.Find(StartScene.Name)!.Container.Resolve<AsyncLoadManager>().TryLoadSceneAsync(BattleScene.Name);
        }
        var panel = game.World.Scenes.Find<LoadingPanel>()!;
        Until(() => panel.LoadingMessage.Text.Contains('\n'));
        Assert.True(panel.IsDisplayingLoadScreen);

        game.World.Scenes.Register(BattleScene.Definition);
        input.Touches.Add(new(0, TouchPhase.Began, default));
        Until(() => IsInBattle() && panel.IsOffscreen);
        game.Quit();

        bool IsInBattle() => game.World.Scenes.Active?.Name == BattleScene.Name;

        void Until(Func<bool> condition)
        {
            for (int frame = 0; !condition(); frame++)
            {
                // At 1/30 second a frame, 600 frames give each wait 20 seconds of game time.
                Assert.True(frame < 600, "This never happens");
                game.World.Frame(1 / 30d, input);
            }
        }
    }
}
