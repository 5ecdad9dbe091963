namespace Vell.Game.Battle;

/// <summary>Does something to one of the teams; nothing when neither is of its type.</summary>
public abstract class TeamResponder : Component, IActionResponder
{
    [Inject] protected readonly VellCombatSystem combatSystem = null!;

    [Authored] public TeamType teamType;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (combatSystem.LeftTeamFacade.CombatTeam.TeamType == teamType) ActOn(Side.Left);
        else if (combatSystem.RightTeamFacade.CombatTeam.TeamType == teamType) ActOn(Side.Right);
    }

    protected abstract void ActOn(Side side);
}
