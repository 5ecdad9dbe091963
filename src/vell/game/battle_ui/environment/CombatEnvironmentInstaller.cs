namespace Vell.Game.BattleUi;

/// <summary>On a battlefield with a camera frame of its own: lets its parts find the frame and the places of the sides.</summary>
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
