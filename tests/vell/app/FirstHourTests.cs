using Kestra.Vantrel;
using Vell.App;
using Vell.Game.Battle;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;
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
    public void A_hand_pulls_the_map_to_the_next_planet_and_who_is_killed_meanwhile_arrives_there()
    {
        string folder = Directory.CreateTempSubdirectory("vell-planet-").FullName;
        using var server = new TestServer();
        var killed = new TestGame(BattleScene.Name, dataFolder: folder, server: server.Address, isLed: true);
        // Strangers look around for a long time.
        FollowUntil(killed, server, "next_planet", winsAtOnce: true, isStranger: false);
        killed.Robot.IsPlaying = false;
        killed.Until(() => killed.World.Scenes.Find<PointyFinger>(includeInactive: false) is { ScreenCoordinates.Count: > 1 });
        Assert.Equal(MapScene.Name, killed.World.Scenes.Active!.Name);
        killed.Press(Key.Escape);
        killed.Step(60);
        Assert.Equal(MapScene.Name, killed.World.Scenes.Active!.Name);

        using (var game = new TestGame(MapScene.Name, dataFolder: folder, server: server.Address, isLed: true))
        {
            game.Robot.IsPlaying = game.Robot.IsNewcomer = true;
            game.Until(() => game.Resolve<TutorialTracker>().IsComplete.Current);
            Assert.NotEqual(WorldMapNodeState.Locked, game.Resolve<IWorldMapStructureProvider>().Zones[1].Nodes[0].State);
        }
        killed.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Who_loses_the_first_bout_finds_it_again()
    {
        using var game = new TestGame(BattleScene.Name, isLed: true);
        game.FightTo(Side.Left);
        game.Until(() => game.World.Scenes.Active?.Name == MapScene.Name);
        game.Robot.IsNewcomer = true;
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
    }

    [Fact]
    public void The_game_can_be_closed_in_the_middle_of_a_lesson()
    {
        using var game = new TestGame(BattleScene.Name, isLed: true);
        game.Robot.IsPlaying = true;
        var phases = game.Resolve<VellCombatSystem>().CombatPhaseManager;
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat && game.Robot.DialogueBox != null);
        // To the last line, whose end leads on.
        game.Step(90);
        Assert.NotNull(game.Robot.DialogueBox);
    }

    [Fact]
    public void The_first_hand_comes_back_over_the_same_tiles_until_something_matches()
    {
        using var game = new TestGame(BattleScene.Name, isLed: true);
        game.Robot.IsPlaying = true;
        game.Until(() => Hand() != null);
        game.Robot.IsPlaying = false;
        game.Step(30);
        var way = Hand()!.ScreenCoordinates.Select(static place => new Vector2(place.X, place.Y)).ToArray();
        for (int i = 0; i < 2; i++)
        {
            // Not far enough.
            game.Do(game.Robot.Drag(way[..2]));
            Assert.Null(Hand());
            game.Until(() => Hand() != null, seconds: 2);
        }
        game.Do(game.Robot.Drag(way));
        game.Step(90);
        Assert.Null(Hand());

        PointyFinger? Hand() => game.World.Scenes.Find<PointyFinger>(includeInactive: false) is { ScreenCoordinates.Count: 3 } hand && hand.HasEnded.IsPending() ? hand : null;
    }

    static void FollowUntil(TestGame game, TestServer server, string lesson, bool winsAtOnce = false, bool isStranger = true)
    {
        (game.Robot.IsPlaying, game.Robot.IsNewcomer, game.WinsAtOnce) = (true, isStranger, winsAtOnce);
        game.Until(() =>
        {
            server.Clock.Advance(TimeSpan.FromSeconds(1 / 30d));
            return game.World.Scenes.Active is { HasContextRun: true, Name: MenuScene.Name or MapScene.Name } scene
                && scene.Container.Resolve<TutorialTracker>().CurrentRequirement.Current?.SaveID == lesson;
        }, seconds: 900);
    }
}
