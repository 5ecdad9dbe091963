namespace Vell.Arena;

public enum PointVaultTypes
{
    Generic,
}

/// <summary>A vault of points for scripted logic.</summary>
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
