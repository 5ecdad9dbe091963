/*
 * Builds the battle on top of FightInstaller, which brings the encounter, the board, the
 * environment and the pause. The remaining steps add the screen, the rules of the duel, and the
 * cameras with the intro. Parts come from templates, from an asset or from the scene itself, so a
 * battle scene must contain the components bound with FromScene.
 */
using Vell.Game.Analytics;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Menu;

namespace Vell.App;

/// <summary>Binds everything that a battle needs: the encounter, the board, the duel, and everything on the screen.</summary>
public sealed class VellCombatGameInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        VellAnalyticsContextInstaller.Install(Container, VellAnalyticsContexts.Battle.ContextName);
        // Sits on the installer's own object, so it lives as long as that object does.
        Container.Bind<BattleAnalytics>().ToNewComponentOn(Object).Single().Eager();
        Container.Install<FightInstaller>();
        InstallScreen();
        InstallDuel();
        InstallCamerasAndIntro();
    }

    void InstallScreen()
    {
        // A scene may bring controls of its own.
        if (World.Scenes.Find<BattleHUD>() is { } hud) Container.Bind<BattleHUD>().ToInstance(hud);
        else Container.Bind<BattleHUD>().ToComponentOfTemplate(BattleHUD.Template).Single().Eager();
        Container.Install<BattleHudInstaller>();
        // The overlays are created from their templates when first needed, unlike the controls and
        // GameHud, which are created at once.
        Container.Bind<OverlayGrid>().ToComponentOfTemplate(OverlayGrid.Template).Single();
        Container.Bind<OverlayEntireScreen>().ToComponentOfTemplate("Prefabs/UI/OverlayEntireScreen").Single();
    }

    void InstallDuel()
    {
        // Loaded as an asset by its path, so moving or renaming the asset means changing this
        // string.
        Container.Bind<VellGameSettings>().ToAsset("ScriptableObjects/Battle/GameSettings").Single();
        Container.Install<BattleRulesInstaller>();
        Container.Install<BattleNumbersInstaller>();
        // Passes the battle's own debug template to the installer that the arena uses too.
        Container.Install<CombatDebugInstaller>(VellCombatDebug.Template);
        Container.Install<BattleEndInstaller>();
        Container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single().Eager();
        Container.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
        Container.Install<SequencePanelInstaller>();
        Container.Bind<BattleDialogues>().Single();
        Container.Bind<DialogueTiming>().FromScene().Single();
    }

    void InstallCamerasAndIntro()
    {
        Container.Bind<VellCameraTargetGroup>().FromScene().Single();
        Container.Bind<VellCombatCameraManager>().FromScene().Single();
        Container.Bind<VellIntroManager>().FromScene().Single();
        // Code that needs only the interface gets the same intro manager that was found in the
        // scene.
        Container.Bind<IBattleIntro>().ToAlias<VellIntroManager>();
        Container.Bind<VellIntroEffects>().FromScene().Single();
        Container.Bind<VellCharacterIntroController.Factory>().Single();
    }
}
