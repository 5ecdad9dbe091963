namespace Vell.Game.Battle;

/// <summary>Fixes what the side's next hit does, as a share of the other team's full health.</summary>
public sealed class OnActionSetNextDamageAmount : Component, IActionResponder
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public float damagePercent = .25f;
    [Authored] public Side side;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        var attacked = side == Side.Right ? combatSystem.LeftTeamFacade : combatSystem.RightTeamFacade;
        combatSystem.SetDamageOverrideForSide(side, (int)MathF.Ceiling(damagePercent * attacked.CombatTeam.TeamHealth.WholeValue));
    }
}
