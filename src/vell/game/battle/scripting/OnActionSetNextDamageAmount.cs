namespace Vell.Game.Battle;

/// <summary>Sets the damage of the side's next hit to a share of the other team's full health.</summary>
public sealed class OnActionSetNextDamageAmount : Component, IActionResponder
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public float damagePercent = .25f;
    [Authored] public Side side;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        var attackedTeam = side == Side.Right ? combatSystem.LeftTeamFacade : combatSystem.RightTeamFacade;
        combatSystem.SetDamageOverrideForSide(side, (int)MathF.Ceiling(damagePercent * attackedTeam.CombatTeam.TeamHealth.WholeValue));
    }
}
