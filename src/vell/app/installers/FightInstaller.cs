/*
 * Binds the parts that the arena and the battle share; both of their installers install this one.
 * InstallBindings sets up the encounter and the pause, then hands over to InstallBoard and
 * InstallEnvironment. Several bindings look up components in the scene, so a scene with a fight
 * has to contain them.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;
using Vell.Arena;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>Binds what every fight over a board needs, whatever its rules: the encounter, the board, the environment with its cameras, and the pause.</summary>
public sealed class FightInstaller : Installer
{
    public override void InstallBindings()
    {
        // The method runs when the encounter is first asked for, not during installation. Single
        // keeps the result, so everything in the fight sees the same encounter.
        Container.Bind<IEncounterInstance>().ToMethod(static context => FindEncounter(context.Container)).Single();
        Container.Install<ScreenInstaller>();
        Container.Install<CollectionInstaller>();
        Container.Bind<TileBackingUI>().ToComponentOfTemplate(TileBackingUI.Template).Single().Eager();
        // A scene may bring a panel of its own.
        if (World.Current.Scenes.Find<PausePanel>() is { } existingPanel) Container.Bind<PausePanel>().ToInstance(existingPanel).Eager();
        else Container.Bind<PausePanel>().ToComponentOfTemplate(PausePanel.Template).Single();
        Container.Bind<CombatPauseGameService>().ToNewComponentOnNewObject().Single().Eager();
        // Both types lead to one object. ServicesInstaller aliases the same interface to
        // TimeDilationManager, while a fight pauses through this service.
        Container.Bind<IPauseGameService>().ToAlias<CombatPauseGameService>();
        Container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single().Eager();
        InstallBoard();
        InstallEnvironment();
    }

    void InstallBoard()
    {
        Container.Install<BoardInstaller>();
        Container.Bind<ITileMatchComparison>().To<TileComparison>().Single();
        // The matcher is the GridBehaviour found among the parents of the object that asks, so it
        // depends on where that object sits in the hierarchy.
        Container.Bind<IGridMatcher>().To<GridBehaviour>().FromParents();
        Container.Bind<BoardSounds>().FromScene().Single();
        Container.Bind<SparkFlights>().FromScene().Single();
    }

    void InstallEnvironment()
    {
        Container.Bind<EnvironmentManager>().ToNewComponentOnNewObject().Single();
        // The stadium comes from the same EnvironmentManager as the rest of the environment, not
        // from a second instance.
        Container.Bind<IStadiumProvider>().ToAlias<EnvironmentManager>();
        Container.Bind<CombatEnvironmentFactory>().Single();
        Container.Bind<CombatViewportAdjuster>().FromScene().Single();
        Container.Bind<CombatCameraFocusSystem>().AndInterfaces().Single();
        Container.Bind<StageCamera>().FromScene().Single();
        Container.Bind<MatchCameraProvider>().FromScene().Single();
        // The service receives a list of all bound configurations.
        Container.Bind<CameraIdentifierService.IdentifierConfig>().ToGetter<MatchCameraProvider>(static cameras => cameras.CombatCameraConfig);
        // A second binding of the same type adds to the first instead of replacing it, so both the
        // combat and the tile camera reach the service.
        Container.Bind<CameraIdentifierService.IdentifierConfig>().ToGetter<MatchCameraProvider>(static cameras => cameras.TileCameraConfig);
    }

    /// <summary>
    /// Prefers the encounter that was left pending before the fight. Without one, as when the scene
    /// is opened directly, a default encounter is built, so the fight can still start.
    /// </summary>
    static IEncounterInstance FindEncounter(Container container)
    {
        if (container.Resolve<PendingEncounterManager>().PendingEncounter is { } encounter) return encounter;
        Snitch.Log("CombatSystem: No pending encounter found. Loading default encounter");
        return container.Instantiator.Create<DefaultEncounter>().GetEncounter();
    }
}
