using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;
using Vell.Game.Analytics;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Dialogue;
using Vell.Game.Menu;
using Vell.Game.WorldMap;
using Vell.Legacy.Arena;

namespace Vell.App;

/// <summary>Puts the battle together: the encounter, the board, the duel, and everything on the screen.</summary>
public sealed class VellCombatGameInstaller : InstallerComponent
{
    [Inject] readonly PendingEncounterManager pendingEncounterManager = null!;

    public override void InstallBindings()
    {
        VellAnalyticsContextInstaller.Install(Container, VellAnalyticsContexts.Battle.ContextName);
        Container.Bind<BattleAnalytics>().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<IEncounterInstance>().ToMethod(_ => FindEncounter()).Single();
        InstallScreen();
        InstallDuel();
        InstallPlace();
    }

    void InstallScreen()
    {
        Container.Install<ScreenInstaller>();
        Container.Install<CollectionInstaller>();
        Container.Bind<TileBackingUI>().ToComponentOfTemplate(TileBackingUI.Template).Single().Eager();
        if (World.Scenes.Find<BattleHUD>() is { } hud) Container.Bind<BattleHUD>().ToInstance(hud);
        else Container.Bind<BattleHUD>().ToComponentOfTemplate(BattleHUD.Template).Single().Eager();
        if (World.Scenes.Find<PausePanel>() is { } pause) Container.Bind<PausePanel>().ToInstance(pause).Eager();
        else Container.Bind<PausePanel>().ToComponentOfTemplate(PausePanel.Template).Single();
        Container.Install<BattleHudInstaller>();
        Container.Bind<OverlayGrid>().ToComponentOfTemplate(OverlayGrid.Template).Single();
        Container.Bind<OverlayEntireScreen>().ToComponentOfTemplate("Prefabs/UI/OverlayEntireScreen").Single();
    }

    void InstallDuel()
    {
        Container.Bind<VellGameSettings>().ToAsset("ScriptableObjects/Battle/GameSettings").Single();
        Container.Install<BattleRulesInstaller>();
        Container.Install<BattleNumbersInstaller>();
        Container.Install<CombatDebugInstaller>();
        Container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single().Eager();
        Container.Install<BoardInstaller>();
        Container.Bind<ITileMatchComparison>().To<TileComparison>().Single();
        Container.Bind<IGridMatcher>().To<GridBehaviour>().FromParents();
        Container.Bind<BoardSounds>().FromScene().Single();
        Container.Bind<SparkFlights>().FromScene().Single();
        Container.Install<BattleEndInstaller>();
        Container.Bind<CombatPauseGameService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IPauseGameService>().ToAlias<CombatPauseGameService>();
        Container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single().Eager();
        Container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
        Container.Install<SequencePanelInstaller>();
        Container.Bind<Conversations>().Single();
        // In a battle he speaks from the same box as everybody.
        Container.Bind<DialogQueue>().Id(VellDialogService.MasterRumpus).ToAlias<DialogQueue>();
    }

    void InstallPlace()
    {
        Container.Bind<VellCameraTargetGroup>().FromScene().Single();
        Container.Bind<VellCombatCameraManager>().FromScene().Single();
        Container.Bind<StageLens>().FromScene().Single();
        Container.Bind<VellIntroManager>().FromScene().Single();
        Container.Bind<IBattleIntro>().ToAlias<VellIntroManager>();
        Container.Bind<VellIntroEffects>().FromScene().Single();
        Container.Bind<VellCharacterIntroController.Factory>().Single();
        Container.Bind<EnvironmentManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<CombatEnvironmentFactory>().Single();
        Container.Bind<CombatCameraFocusSystem>().Single();
        Container.Bind<MatchCameraProvider>().FromScene().Single();
        Container.Bind<CameraIdentifierService.IdentifierConfig>().ToGetter<MatchCameraProvider>(static cameras => cameras.CombatCameraConfig);
        Container.Bind<CameraIdentifierService.IdentifierConfig>().ToGetter<MatchCameraProvider>(static cameras => cameras.TileCameraConfig);
    }

    IEncounterInstance FindEncounter()
    {
        if (pendingEncounterManager.PendingEncounter is { } pending) return pending;
        Snitch.Log("CombatSystem: No pending encounter found. Loading default encounter");
        return Container.Instantiator.AddComponent<DefaultEncounter>(Object).GetEncounter();
    }
}
