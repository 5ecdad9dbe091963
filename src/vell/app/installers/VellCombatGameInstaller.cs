using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;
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
        InstallBoard();
        InstallScreen();
        InstallDuel();
        InstallCameras();
        InstallPanels();
    }

    void InstallBoard()
    {
        Container.Bind<IEncounterInstance>().ToMethod(_ => FindEncounter()).Single();
        Container.Bind<GridCascadeLogic>().WithArguments(CascadeDirection.Down).Single();
        Container.Bind<ITileMatchComparison>().To<TileComparison>().Single();
        Container.Bind<IGridMatcher>().To<GridBehaviour>().FromParents();
        Container.Bind<TileManager>().FromScene().Single();
        Container.Bind<ITileProducer>().ToAlias<TileManager>();
        Container.Bind<ITileConsumer>().ToAlias<TileManager>();
        Container.Bind<ITileTapMessaging>().ToAlias<TileManager>();
        Container.Bind<BoardSounds>().FromScene().Single();
        Container.Bind<SparkFlights>().FromScene().Single();
    }

    void InstallScreen()
    {
        Container.Bind<TileBackingUI>().ToComponentOfTemplate(TileBackingUI.Template).Single().Eager();
        Container.Bind<PoolingService>().ToNewComponentOnNewObject().Single();
        Container.Bind<Transform>().ToGetter<PoolingService>(static pool => pool.Transform).Single();
        if (World.Scenes.Find<BattleHUD>() is { } hud) Container.Bind<BattleHUD>().ToInstance(hud);
        else Container.Bind<BattleHUD>().ToComponentOfTemplate(BattleHUD.Template).Single().Eager();
        if (World.Scenes.Find<PausePanel>() is { } pause) Container.Bind<PausePanel>().ToInstance(pause).Eager();
        else Container.Bind<PausePanel>().ToComponentOfTemplate(PausePanel.Template).Single();
    }

    void InstallDuel()
    {
        Container.Bind<VellGameSettings>().ToAsset("ScriptableObjects/Battle/GameSettings").Single();
        Container.Bind<MatchGridManager>().FromScene().Single();
        Container.Bind<IGridInfo>().ToAlias<MatchGridManager>();
        Container.Bind<IGridAction>().ToAlias<MatchGridManager>();
        Container.Bind<VellCameraTargetGroup>().FromScene().Single();
        Container.Bind<VellCombatCameraManager>().FromScene().Single();
        Container.Bind<StageLens>().FromScene().Single();
        Container.Bind<VellIntroManager>().FromScene().Single();
        Container.Bind<IBattleIntro>().ToAlias<VellIntroManager>();
        Container.Bind<VellIntroEffects>().FromScene().Single();
        Container.Install<BattleRulesInstaller>();
        Container.Install<BattleNumbersInstaller>();
        Container.Install<CombatDebugInstaller>();
        Container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single().Eager();
        Container.Bind<TileDarkenManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<TileParticleManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<ParticleEffectLibrary>().ToNewComponentOnNewObject().Single();
        Container.Bind<ParticleEffect>().FromParents();
        Container.Bind<BattleEndManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<BattleOutcomePanel.Factory>().Single();
        Container.Bind<EnvironmentManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<CombatEnvironmentFactory>().Single();
        Container.Bind<CombatCameraFocusSystem>().Single();
        Container.Bind<CombatPauseGameService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IPauseGameService>().ToAlias<CombatPauseGameService>();
        Container.Bind<VellCharacterIntroController.Factory>().Single();
        Container.Bind<Conversations>().Single();
        // In a battle he speaks from the same box as everybody.
        Container.Bind<DialogQueue>().Id(VellDialogService.MasterRumpus).ToAlias<DialogQueue>();
    }

    void InstallCameras()
    {
        Container.Bind<CameraDepthSorterCanvas>().FromParents();
        Container.Bind<IPointyFingerGraphic>().FromChildren();
        Container.BindFactory<PointyFinger.Factory>().ToComponentOfTemplate("Prefabs/UI/PointyFinger");
        Container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        Container.Bind<CameraDepthSorter>().ToGetter<CameraIdentifierService>(static cameras => cameras.GetCameraInfo(null)!.DepthManager).Single();
        Container.Bind<MatchCameraProvider>().FromScene().Single();
        Container.Bind<CameraIdentifierService.IdentifierConfig>().ToGetter<MatchCameraProvider>(static cameras => cameras.CombatCameraConfig);
        Container.Bind<CameraIdentifierService.IdentifierConfig>().ToGetter<MatchCameraProvider>(static cameras => cameras.TileCameraConfig);
        Container.Bind<CameraIdentifierService>().Single();
    }

    void InstallPanels()
    {
        Container.BindFactory<SpriteContentFactory>().To<SpriteGenerator>();
        Container.Bind<FillableSlotAvatarSkeleton.Factory>().Single();
        Container.Bind<FillableSlotAvatarSprite.Factory>().Single();
        Container.Bind<FillableSlotAvatarTemplate.Factory>().Single();
        Container.Bind<SelectableElementAssetService>().Single();
        Container.Bind<SelectionButtonInfoCharacter.Factory>().Single();
        Container.Bind<SelectionButtonInfoLoot.Factory>().Single();
        Container.Bind<SelectionButtonInfoAlien.Factory>().Single();
        Container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single().Eager();
        Container.Bind<OverlayGrid>().ToComponentOfTemplate(OverlayGrid.Template).Single();
        Container.Bind<OverlayEntireScreen>().ToComponentOfTemplate("Prefabs/UI/OverlayEntireScreen").Single();
        Container.BindPool<AlienSelectionPanel.Pool>().ToComponentOfTemplate(AlienSelectionPanel.Template);
        Container.BindPool<AlienSelectionPanelButton.Pool>().ToPartOfTemplate(AlienSelectionPanel.Template);
        Container.BindPool<EnemyAbilityQueueVisualization.Pool>().ToPartOfTemplate(BattleHUD.Template);
    }

    IEncounterInstance FindEncounter()
    {
        if (pendingEncounterManager.PendingEncounter is { } pending) return pending;
        Snitch.Log("CombatSystem: No pending encounter found. Loading default encounter");
        return Container.Instantiator.AddComponent<DefaultEncounter>(Object).GetEncounter();
    }
}
