using Kestra.Vantrel;
using Vell.App;
using Vell.Game.Battle;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>These games begin with the tutorial, as for new players, instead of opening the given scene directly.</summary>
public class FirstHourTests
{
    [Fact]
    public void The_tutorial_leads_a_new_player_to_the_shop_lesson_even_if_the_game_is_killed()
    {
        string folder = Directory.CreateTempSubdirectory("vell-hour-").FullName;
        using var server = new TestServer();
        // The killed game is disposed only at the end of the test. Until then it merely runs no more frames, so that it can't save anything.
        var killedGame = new TestGame(BattleScene.Name, dataFolder: folder, server: server.Address, hasTutorial: true);
        PlayUntilLesson(killedGame, server, "third_alien");
        using (var game = new TestGame(MenuScene.Name, dataFolder: folder, server: server.Address, hasTutorial: true)) PlayUntilLesson(game, server, "shop_visit");
        killedGame.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_next_planet_lesson_can_be_completed_after_the_game_was_killed_during_it()
    {
        string folder = Directory.CreateTempSubdirectory("vell-planet-").FullName;
        using var server = new TestServer();
        // Disposed only at the end, because a killed game can't save anything.
        var killedGame = new TestGame(BattleScene.Name, dataFolder: folder, server: server.Address, hasTutorial: true);
        // As a newcomer, the robot would explore the screens for a long time.
        PlayUntilLesson(killedGame, server, "next_planet", winsAtOnce: true, isNewcomer: false);
        killedGame.Robot.IsPlaying = false;
        // A hand with several points shows the player how to drag the map to the next planet.
        killedGame.Until(() => killedGame.World.Scenes.Find<PointyFinger>(includeInactive: false) is { ScreenCoordinates.Count: > 1 });
        // Escape can't leave the map during the lesson.
        Assert.Equal(MapScene.Name, killedGame.World.Scenes.Active!.Name);
        killedGame.Press(Key.Escape);
        killedGame.Step(60);
        Assert.Equal(MapScene.Name, killedGame.World.Scenes.Active!.Name);

        using (var game = new TestGame(MapScene.Name, dataFolder: folder, server: server.Address, hasTutorial: true))
        {
            game.Robot.IsPlaying = game.Robot.IsNewcomer = true;
            game.Until(() => game.Resolve<TutorialTracker>().IsComplete.Current);
            Assert.NotEqual(WorldMapNodeState.Locked, game.Resolve<IWorldMapStructureProvider>().Zones[1].Nodes[0].State);
        }
        killedGame.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_new_player_who_loses_the_first_bout_is_led_from_the_map_into_battle_again()
    {
        using var game = new TestGame(BattleScene.Name, hasTutorial: true);
        game.FightUntilDefeatOf(loser: Side.Left);
        game.Until(() => game.World.Scenes.Active?.Name == MapScene.Name);
        game.Robot.IsNewcomer = true;
        game.Until(() => game.World.Scenes.Active?.Name == BattleScene.Name);
    }

    [Fact]
    public void The_game_can_be_closed_in_the_middle_of_a_lesson()
    {
        using var game = new TestGame(BattleScene.Name, hasTutorial: true);
        game.Robot.IsPlaying = true;
        var phases = game.Resolve<VellCombatSystem>().CombatPhaseManager;
        game.Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat && game.Robot.DialogueBox != null);
        // The robot taps through the speech up to its last line, whose end would continue the lesson.
        game.Step(90);
        Assert.NotNull(game.Robot.DialogueBox);
        // The game is closed here, at the end of its scope. An error during that fails the test.
    }

    [Fact]
    public void The_first_pointing_hand_returns_after_a_failed_drag_and_leaves_after_a_match()
    {
        using var game = new TestGame(BattleScene.Name, hasTutorial: true);
        game.Robot.IsPlaying = true;
        game.Until(() => FindHand() != null);
        game.Robot.IsPlaying = false;
        game.Step(30);
        var path = FindHand()!.ScreenCoordinates.Select(static point => new Vector2(point.X, point.Y)).ToArray();
        for (int i = 0; i < 2; i++)
        {
            // Two tiles are too few for a match.
            game.Do(game.Robot.Drag(path[..2]));
            Assert.Null(FindHand());
            game.Until(() => FindHand() != null, seconds: 2);
        }
        game.Do(game.Robot.Drag(path));
        game.Step(90);
        Assert.Null(FindHand());

        // The hand that shows how to match three tiles.
        PointyFinger? FindHand() => game.World.Scenes.Find<PointyFinger>(includeInactive: false) is { ScreenCoordinates.Count: 3 } hand && hand.EndPromise.IsPending() ? hand : null;
    }

    /// <summary>Lets the robot play until the tutorial reaches the lesson with the given ID.</summary>
    static void PlayUntilLesson(TestGame game, TestServer server, string lesson, bool winsAtOnce = false, bool isNewcomer = true)
    {
        (game.Robot.IsPlaying, game.Robot.IsNewcomer, game.WinsAtOnce) = (true, isNewcomer, winsAtOnce);
        game.Until(() =>
        {
            // The server's time advances with the game's frames.
            server.Clock.Advance(TimeSpan.FromSeconds(1 / 30d));
            return game.World.Scenes.Active is { HasServices: true, Name: MenuScene.Name or MapScene.Name } scene
                && scene.Container.Resolve<TutorialTracker>().CurrentRequirement.Current?.SaveID == lesson;
        }, seconds: 900);
    }
}
