namespace Vell.Arena;

/// <summary>Changes the points of a vault, which is a number that the logic stores.</summary>
public abstract class VaultResponder : Component, IActionResponder
{
    [Authored] public CVXPointVault PointVault = null!;

    public abstract void DispatchEvent(IVantrelWrapper? extras);

    protected void Apply(PointVaultOperationType operation, decimal amount) =>
        PointVaultOperation.PerformOperation(PointVault, operation, PointVaultTypes.Generic, amount);
}
