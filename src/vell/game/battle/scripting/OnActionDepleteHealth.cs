namespace Vell.Game.Battle;

/// <summary>Takes a share of the full health, past everything that would change a hit.</summary>
public sealed class OnActionDepleteHealth : TeamResponder
{
    [Authored] public float percentAmount = 1;

    protected override void ActOn(Side side)
    {
        var health = combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
        health.RemoveValue((int)MathF.Round(percentAmount * health.WholeValue));
    }
}
