namespace Vell.Arena;

public enum PointVaultTypes
{
    Generic,
}

/// <summary>A number that scripted logic stores, changes and reads: one component deposits points, another one uses them, for example as damage.</summary>
public sealed class CVXPointVault : PointVaultBehaviour<PointVaultTypes>
{
    [Authored] public List<PointVaultQuantity> initialValues = [];

    protected override void Initialized()
    {
        foreach (var quantity in initialValues) PointVault.Deposit(quantity.DamageType, quantity.Amount);
    }

    public struct PointVaultQuantity
    {
        /// <summary>The type of the points, which needn't have to do with damage.</summary>
        public PointVaultTypes DamageType;
        public int Amount;
    }
}
