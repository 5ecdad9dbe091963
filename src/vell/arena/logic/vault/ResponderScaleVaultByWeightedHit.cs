namespace Vell.Arena;

/// <summary>Multiplies the points of a vault by the weight of the hit that it responds to: the share of the hit in its shot, such as 0.5 for one of two hits.</summary>
public sealed class ResponderScaleVaultByWeightedHit : VaultScaler
{
    protected override decimal? GetFactor(IVantrelWrapper? extras) =>
        extras != null && extras.TryResolve<DiscreteWeightedHit>(out var hit, optional: true) ? (decimal)hit.Weight : null;
}
