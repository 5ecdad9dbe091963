namespace Vell.Arena;

/// <summary>Multiplies the points of a vault by the weight of the hit that it responds to.</summary>
public sealed class ResponderScaleVaultByWeightedHit : VaultScaler
{
    protected override decimal? GetFactor(IVantrelWrapper? provider) =>
        provider != null && provider.TryResolve<DiscreteWeightedHit>(out var hit, optional: true) ? (decimal)hit.Weight : null;
}
