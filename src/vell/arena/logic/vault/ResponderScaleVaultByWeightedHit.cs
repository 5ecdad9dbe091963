namespace Vell.Arena;

/// <summary>Leaves of the points the share of the hit that it responds to.</summary>
public sealed class ResponderScaleVaultByWeightedHit : VaultScaler
{
    protected override decimal? GetFactor(IVantrelWrapper? provider) =>
        provider != null && provider.TryResolve<DiscreteWeightedHit>(out var hit, optional: true) ? (decimal)hit.Weight : null;
}
