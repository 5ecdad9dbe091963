/*
 * Plays a tournament, which is a live galaxy, in the running game with its scenes and panels. Both
 * tests first make the galaxy pending and then load the map scene, which shows the pending one.
 * After each action, Until waits for its result, because scenes and panels take time to change.
 */
using Vell.App;
using Vell.Framework.Online;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.WorldMap;
using Vell.Tests.App;

namespace Vell.Tests.WorldMap;

public class TournamentTests
{
    [Fact]
    public void A_bout_in_an_expired_tournament_shows_a_notice_and_leads_back_to_the_menu()
    {
        using var game = new TestGame(MapScene.Name);
        MapScreenTests.WaitForMap(game);
        var galaxy = (WorldMapData)game.Resolve<VellGalaxyMapDatabase>().LiveGalaxies[0];
        // A galaxy is a star map, here the one of the tournament. The pending one is shown next.
        game.Resolve<PendingGalaxyManager>().SetPendingGalaxy(galaxy, GameMode.WorldMapEvent);
        // The tournament's map has the same scene name as the training map, so only comparing the
        // scene objects shows that the new one has loaded.
        var trainingMap = game.World.Scenes.Active;
        game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(MapScene.Name);
        game.Until(() => game.World.Scenes.Active is { Name: MapScene.Name } map && map != trainingMap);
        MapScreenTests.WaitForMap(game);
        game.Tap(game.Resolve<ProgressionMapArea>().Object.GetInChildren<VellNodeViewEncounter>()!);
        var panel = game.Resolve<ProgressionMapPanel>();
        game.Until(() => panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        game.Step(30);

        // The tournament ends while the player is looking at one of its bouts.
        galaxy.ExpiryDate = game.Resolve<ITimeService>().CurrentGlobalUTCDateTime;
        // The panel was opened before the expiry, so it is this tap that has to notice it and
        // bring up the modal instead of a battle.
        game.Tap(panel.battleButton);
        game.Until(() => game.World.Scenes.Find<OnlineGameModal>() is { ModalFullyOpen: true });
        game.Tap(game.World.Scenes.Find<OnlineGameModal>()!.confirmText);

        game.Until(() => game.World.Scenes.Find<NavigablePlayPanel>(includeInactive: false)?.IsFullyActive() == true);
    }

    [Fact]
    public void Winning_all_bouts_of_a_tournament_gives_an_alien_and_completes_its_challenge()
    {
        using var game = TestGame.InMenu();
        // Counted before the first bout, as the test only checks that the number has grown.
        int alienCount = game.Resolve<IReadableInventory>().GetAllAliens().Count;
        var galaxy = game.Resolve<VellGalaxyMapDatabase>().LiveGalaxies[0];
        var progress = game.Resolve<WorldMapProgressManager>().GetOrCreateMapProgress(galaxy.GalaxyId)!;
        game.Resolve<PendingGalaxyManager>().SetPendingGalaxy((WorldMapData)galaxy, GameMode.WorldMapEvent);
        game.Resolve<AsyncLoadManager>().TryLoadSceneAsync(MapScene.Name);

        game.Robot.IsPlaying = game.WinsAtOnce = true;
        // The target is the number of nodes in all zones: zones with 3 and 4 nodes would need 7
        // wins. That takes many bouts, hence the long limit.
        game.Until(() => progress.NumberOfCompletedNodes() == galaxy.Zones.Sum(static zone => zone.Nodes.Length), seconds: 1200);
        // Stops the robot, so that it doesn't play on while Escape is leading back to the menu.
        game.Robot.IsPlaying = false;
        Assert.True(game.World.Scenes.Active!.Container.Resolve<IReadableInventory>().GetAllAliens().Count > alienCount);
        var challenge = (TimedChallengeGroup)game.World.Scenes.Active.Container.Resolve<TimedChallengeService>().GetLiveChallenges()[0];
        Assert.True(challenge.SubChallenges[0].ChallengeCompleted.Current);
        // Escape closes whatever is open, and finally the map.
        game.Until(() =>
        {
            game.Press(Key.Escape);
            return game.World.Scenes.Active?.Name == MenuScene.Name;
        });
    }
}
