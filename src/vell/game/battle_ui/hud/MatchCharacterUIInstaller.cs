using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Belongs on the controls that show one team, such as a health bar. Binds this team for everything below it.</summary>
public sealed class MatchCharacterUIInstaller : InstallerComponent
{
    [Authored] public TeamType teamType;
    [Inject] readonly VellCombatSystem combatSystem = null!;

    public override void InstallBindings()
    {
        var facade = teamType == TeamType.AI ? combatSystem.RightTeamFacade : combatSystem.LeftTeamFacade;
        Container.Bind<VellTeamFacade>().ToInstance(facade);
        Container.Bind<IVellCombatTeam>().ToInstance(facade.CombatTeam);
        Container.Bind<IVellCharacterControllerTargeter>().ToInstance(facade.CharacterSystemTargetter);
    }
}
