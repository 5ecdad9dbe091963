namespace Vell.Game.Battle;

/// <summary>Removes a share of the full health. Unlike a hit, it isn't changed by buffs or overrides.</summary>
public sealed class OnActionDepleteHealth : TeamResponder
{
    [Authored] public float percentAmount = 1;

    protected override void ActOn(Side side)
    {
        var health = combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
        health.RemoveValue((int)MathF.Round(percentAmount * health.WholeValue));
    }
}
