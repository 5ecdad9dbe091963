namespace Vell.Arena;

/// <summary>Changes the points of a vault by an amount that the derived class provides.</summary>
public abstract class VaultOperationResponder : VaultResponder
{
    [Authored] public PointVaultOperationType PointVaultOperationType;

    protected void Apply(decimal amount) => Apply(PointVaultOperationType, amount);
}
