namespace Vell.Arena;

/// <summary>Multiplies all points of a vault.</summary>
public abstract class VaultScaler : VaultResponder
{
    public override void DispatchEvent(IVantrelWrapper? provider)
    {
        if (GetFactor(provider) is { } factor) Apply(PointVaultOperationType.Multiplication, factor);
    }

    /// <summary>Null: the vault stays as it is.</summary>
    protected abstract decimal? GetFactor(IVantrelWrapper? provider);
}
