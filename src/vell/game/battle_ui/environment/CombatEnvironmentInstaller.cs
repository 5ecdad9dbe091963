namespace Vell.Game.BattleUi;

/// <summary>For a battlefield with its own camera frame: binds the frame and the positions of the teams for the battlefield's parts.</summary>
public sealed class CombatEnvironmentInstaller : InstallerComponent
{
    [Authored] public CombatEnvironmentCameraController combatEnvironmentCameraController = null!;
    [Authored] public IMatchEnvironment matchEnvironment = null!;

    public override void InstallBindings()
    {
        Container.Bind<ICombatEnvironmentCameraController>().ToInstance(combatEnvironmentCameraController);
        Container.Bind<IMatchEnvironment>().ToInstance(matchEnvironment);
    }
}
