using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>On the controls of one side, beside a context of their own: lets everything below find that side's team.</summary>
public sealed class MatchSideInstaller : InstallerComponent
{
    [Authored] public TeamType teamType;

    [Inject] readonly CombatSystem combatSystem = null!;

    public override void InstallBindings() =>
        Container.Bind<TeamFacade>().ToInstance(teamType == TeamType.AI ? combatSystem.RightTeamFacade : combatSystem.LeftTeamFacade);
}
