namespace Vell.Game.Battle;

/// <summary>Dispatches once, when a team has lost much of its health but isn't beaten.</summary>
public sealed class TeamHurtDispatcher : BaseDispatcher
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public Side side = Side.Left;

    /// <summary>The share of its health at which the team counts as hurt.</summary>
    [Authored] public float share = .5f;

    protected override void Frame()
    {
        float health = combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
        if (health <= 0 || health > share || combatSystem.IsDecided) return;
        Enabled = false;
        Dispatch();
    }
}
