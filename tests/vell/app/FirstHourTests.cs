using Vell.App;
using Vell.Game.Tutorial;
using Vell.Server.Testing;

namespace Vell.Tests.App;

public class FirstHourTests
{
    [Fact]
    public void A_stranger_is_led_to_the_third_bout_though_the_game_is_killed_on_the_way()
    {
        string folder = Directory.CreateTempSubdirectory("vell-hour-").FullName;
        using var server = new TestServer();
        // Never told to quit: it stands still from some moment on, like a process that was killed.
        var killed = new TestGame(BattleScene.Name, dataFolder: folder, server: server.Address, isLed: true);
        FollowUntil(killed, server, "third_alien");
        using (var game = new TestGame(MenuScene.Name, dataFolder: folder, server: server.Address, isLed: true)) FollowUntil(game, server, "shop_visit");
        killed.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Who_loses_the_first_bout_finds_it_again()
    {
        using var game = new TestGame(BattleScene.Name, isLed: true);
        game.FightTo(Side.Left);
        game.Until(() => game.World.Scenes.Active?.Name == MapScene.Name);
        game.Robot.IsStranger = true;
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
    }

    static void FollowUntil(TestGame game, TestServer server, string lesson)
    {
        game.Robot.IsPlaying = game.Robot.IsStranger = true;
        game.Until(() =>
        {
            server.Clock.Advance(TimeSpan.FromSeconds(1 / 30d));
            return game.World.Scenes.Active is { HasContextRun: true, Name: MenuScene.Name or MapScene.Name } scene
                && scene.Container.Resolve<TutorialTracker>().CurrentRequirement.Current?.SaveID == lesson;
        }, seconds: 900);
    }
}
