/*
 * Multiplies a vault by an authored number or by the total of a vault, read anew at each dispatch.
 */
namespace Vell.Arena;

/// <summary>A factor that is either a number or the total of a vault.</summary>
public struct ScaleModeDatum
{
    public enum WeightTypes
    {
        FLOAT,
        POINTVAULT,
    }

    public WeightTypes WeightType;
    public float Weight;
    public CVXPointVault? PointVaultWeight;

    /// <summary>
    /// POINTVAULT needs PointVaultWeight to be set. An undefined type gives 0, which as a factor
    /// empties the vault.
    /// </summary>
    public readonly decimal Factor => WeightType switch
    {
        WeightTypes.FLOAT => (decimal)Weight,
        WeightTypes.POINTVAULT => PointVaultWeight!.PointVault.TotalCount.Current,
        _ => 0,
    };
}

public sealed class ResponderScaleVaultContents : VaultScaler
{
    [Authored] public ScaleModeDatum ScaleMode;

    protected override decimal? GetFactor(IVantrelWrapper? extras) => ScaleMode.Factor;
}
