namespace Vell.Arena;

/// <summary>Multiplies the points of a vault, which is a number that the logic stores, by a factor.</summary>
public abstract class VaultScaler : VaultResponder
{
    public override void DispatchEvent(IVantrelWrapper? extras)
    {
        if (GetFactor(extras) is { } factor) Apply(PointVaultOperationType.Multiplication, factor);
    }

    /// <summary>Returns null to leave the vault as it is.</summary>
    protected abstract decimal? GetFactor(IVantrelWrapper? extras);
}
