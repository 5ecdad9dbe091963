namespace Vell.Arena;

/// <summary>Deposits the charges of stamina that the targets have lost since the fight began.</summary>
public sealed class ResponderDepositTotalStaminaLostInVault : Component, IActionResponder
{
    [Authored] public CVXPointVault Vault = null!;
    [Authored] public TargetSelector TargetSelector = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => Vault.PointVault.Deposit(
        PointVaultTypes.Generic, TargetSelector.CurrentValidTorkTargets.Current.Sum(static tork => tork.TotalStaminaPointsRemoved));
}
