namespace Vell.Arena;

/// <summary>Sets the vault to the number of stamina charges that the team's alien has more than its opponent.</summary>
public sealed class OnActionDepositStaminaDifferentialInVault : VaultResponder
{
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    [Authored] public int maximum = 1000;

    public override void DispatchEvent(IVantrelWrapper? extras) => Apply(
        PointVaultOperationType.Set, Math.Clamp(StaminaOf(combatTeam) - StaminaOf(targeter.TargetTeamFacade.CombatTeam), 0, maximum));

    static int StaminaOf(ICombatTeam team) => team.CurrentCombatTorkInstance.Current!.StaminaCount;
}
