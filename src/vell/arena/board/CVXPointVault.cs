namespace Vell.Arena;

public enum PointVaultTypes
{
    Generic,
}

/// <summary>Points that scripted logic counts with.</summary>
public sealed class CVXPointVault : PointVaultBehaviour<PointVaultTypes>
{
    [Authored] public List<PointVaultQuantity> initialValues = [];

    protected override void Initialized()
    {
        foreach (var quantity in initialValues) PointVault.Deposit(quantity.DamageType, quantity.Amount);
    }

    public struct PointVaultQuantity
    {
        public PointVaultTypes DamageType;
        public int Amount;
    }
}
