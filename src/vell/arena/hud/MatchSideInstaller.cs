using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>Lets everything below its object find the team of one side. The object needs a context of its own.</summary>
public sealed class MatchSideInstaller : InstallerComponent
{
    [Authored] public TeamType teamType;

    [Inject] readonly CombatSystem combatSystem = null!;

    public override void InstallBindings() =>
        Container.Bind<TeamFacade>().ToInstance(teamType == TeamType.AI ? combatSystem.RightTeamFacade : combatSystem.LeftTeamFacade);
}
