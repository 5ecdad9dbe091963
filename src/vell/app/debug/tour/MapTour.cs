/*
 * Plays through the star map as a coroutine, switching between two modes: with IsPlaying on, the
 * robot moves the game forward until a condition holds, and with it off, the tour takes pictures
 * or makes its own taps. Run goes from the map into a battle, wins it at once and returns, then
 * TravelToNextPlanet and VisitCircus change the progress directly to reach later maps. Map and
 * CombatSystem are looked up anew at each use, because scenes are loaded and replaced on the way.
 */
using System.Collections;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Opens the star map, wins the next bout, and takes pictures of the following node and of the way to another planet.</summary>
sealed class MapTour(Scene start, ScreenPhotos photos)
{
    public static readonly TourStop Stop = new(MapScene.Name, static (scene, photos) => new MapTour(scene, photos).Run());

    readonly World world = start.World;
    readonly Robot robot = start.World.Container.Resolve<Robot>();

    /// <summary>
    /// Null while the map is missing or has no services yet, which lets the waits in Run and
    /// VisitCircus notice when a map is ready.
    /// </summary>
    Scene? Map => world.Scenes.Find(MapScene.Name) is { HasServices: true } map ? map : null;
    VellCombatSystem? CombatSystem => world.Scenes.Find(BattleScene.Name) is { HasServices: true } battle ? battle.Container.Resolve<VellCombatSystem>() : null;
    /// <summary>
    /// Requires a visible encounter node as well as an idle queue, because the queue alone can be
    /// idle before the nodes are shown. False while there is no map.
    /// </summary>
    bool IsMapIdle => Map?.Container.Resolve<VellWorldMapActionQueue>() is { IsExecuting: false } && Map.Find<VellNodeViewEncounter>(includeInactive: false) != null;

    IEnumerator Run()
    {
        yield return new WaitUntil(() => start.Find<LoadingPanel>()!.IsOffscreen && Map != null);
        yield return new WaitRealSeconds(.4f);
        yield return photos.Take("map_opens");
        robot.IsPlaying = true;
        yield return new WaitUntil(() => IsMapIdle);
        robot.IsPlaying = false;
        yield return new WaitRealSeconds(1);
        yield return photos.Take("map");
        robot.IsPlaying = true;
        // The robot has to pick the node itself, which raises the panel. LookAtOptions and
        // LookAtTeam then tap buttons on this raised panel.
        yield return new WaitUntil(() => Map!.Container.Resolve<ProgressionMapPanel>().PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        robot.IsPlaying = false;
        yield return new WaitRealSeconds(1);
        yield return photos.Take("map_bout");
        yield return LookAtOptions();
        yield return LookAtTeam();
        robot.IsPlaying = true;
        yield return new WaitUntil(() => CombatSystem?.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        // Takes all the health that the right team has left, rounded up so that no fraction
        // survives: 80.2 becomes 81. The robot keeps playing and so finds its way back to the map.
        CombatSystem!.TakeDamage(Side.Right, (int)MathF.Ceiling(CombatSystem.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current), animate: true);
        yield return new WaitUntil(() => Map != null && start.Find<LoadingPanel>()!.IsOffscreen);
        // Takes a series at intervals of at least .4 seconds, as the map is moving after the win
        // and a single picture would miss most of it.
        for (int i = 1; i <= 4; i++)
        {
            yield return new WaitRealSeconds(.4f);
            yield return photos.Take("map_won_" + i);
        }
        yield return new WaitUntil(() => IsMapIdle);
        robot.IsPlaying = false;
        yield return TravelToNextPlanet();
    }

    IEnumerator LookAtOptions()
    {
        var options = Map!.Container.Resolve<ProgressionMapOptionsModal>();
        yield return robot.Tap(Map.Container.Resolve<ProgressionMapPanel>().Object.GetAllInChildren<Button>().First(static button => button.Object.Name == "Options"));
        yield return new WaitRealSeconds(1);
        yield return photos.Take("map_options");
        yield return robot.Tap(options.cloudAccountButton.Get<Button>()!);
        yield return new WaitRealSeconds(1);
        yield return photos.Take("map_account");
        var account = Map.Container.Resolve<AccountLinkModal>();
        account.CloseModal();
        // The next step taps the map again, so the modal has to be fully closed first.
        yield return new WaitUntil(() => account.ModalFullyClosed.Current);
    }

    IEnumerator LookAtTeam()
    {
        yield return robot.Tap(Map!.Container.Resolve<ProgressionMapPanel>().equipButton);
        yield return new WaitRealSeconds(1.5f);
        yield return photos.Take("map_team");
        // The last active back button belongs to the screen opened last, here the team.
        yield return robot.Tap(Map!.Container.Resolve<BackButtonController>().ActiveButtons[^1].Button);
        yield return new WaitRealSeconds(.8f);
    }

    /// <summary>Wins the planet's other bouts at once, and travels to the next planet and then to the circus.</summary>
    IEnumerator TravelToNextPlanet()
    {
        yield return new WaitRealSeconds(.5f);
        var services = Map!.Container;
        // The request lasts only as long as this statement, so it has ended before the last node
        // is completed. With five nodes, indices 0 to 3 are completed here and index 4 after it.
        using (services.Resolve<WorldMapDebugProvider>().RequestSkipQueuedActions())
            foreach (var node in services.Resolve<IWorldMapStructureProvider>().Zones[0].Nodes.SkipLast(1)) node.Complete();
        // The map shows what follows the last bout, so this one isn't skipped.
        services.Resolve<IWorldMapStructureProvider>().Zones[0].Nodes[^1].Complete();
        robot.IsPlaying = true;
        yield return new WaitUntil(() => IsMapIdle);
        yield return photos.Take("map_beacon");
        // The travel component is only active during the journey, and the robot must still be
        // playing for it to begin.
        yield return new WaitUntil(() => Map!.Find<MapTravel>(includeInactive: false) != null);
        yield return new WaitRealSeconds(1.1f);
        yield return photos.Take("map_travel");
        yield return new WaitUntil(() => IsMapIdle);
        robot.IsPlaying = false;
        yield return new WaitRealSeconds(.6f);
        yield return photos.Take("map_next_planet");
        yield return VisitCircus();
    }

    IEnumerator VisitCircus()
    {
        var services = Map!.Container;
        // The pending galaxy decides which map the scene shows, so it has to be set before loading
        // starts.
        services.Resolve<PendingGalaxyManager>().SetPendingGalaxy(services.Resolve<VellGalaxyMapDatabase>().MapHeroMode!, GameMode.HeroMode);
        var oldMap = Map;
        services.Resolve<AsyncLoadManager>().TryLoadSceneAsync(MapScene.Name);
        // The old map can still be there for a while after the call, so the new one is recognized
        // by being a different scene. The services resolved above belong to the old map and aren't
        // used from here on.
        yield return new WaitUntil(() => Map != null && Map != oldMap && start.Find<LoadingPanel>()!.IsOffscreen);
        robot.IsPlaying = true;
        yield return new WaitUntil(() => Map!.Container.Resolve<ProgressionMapPanel>().PanelAnimator.IsInState(ProgressionMapPanel.RaisedState));
        robot.IsPlaying = false;
        yield return new WaitRealSeconds(.6f);
        yield return photos.Take("hero_mode_map");
    }
}
