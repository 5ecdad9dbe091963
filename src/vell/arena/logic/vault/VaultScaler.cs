namespace Vell.Arena;

/// <summary>Multiplies all points of a vault by a factor.</summary>
public abstract class VaultScaler : VaultResponder
{
    public override void DispatchEvent(IVantrelWrapper? provider)
    {
        if (GetFactor(provider) is { } factor) Apply(PointVaultOperationType.Multiplication, factor);
    }

    /// <summary>Returns null to leave the vault as it is.</summary>
    protected abstract decimal? GetFactor(IVantrelWrapper? provider);
}
