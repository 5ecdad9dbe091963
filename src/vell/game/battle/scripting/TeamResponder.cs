namespace Vell.Game.Battle;

/// <summary>Acts on the team of the given type. Does nothing if neither team has that type.</summary>
public abstract class TeamResponder : Component, IActionResponder
{
    [Inject] protected readonly VellCombatSystem combatSystem = null!;

    [Authored] public TeamType teamType;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (combatSystem.LeftTeamFacade.CombatTeam.TeamType == teamType) ActOn(Side.Left);
        else if (combatSystem.RightTeamFacade.CombatTeam.TeamType == teamType) ActOn(Side.Right);
    }

    protected abstract void ActOn(Side side);
}
