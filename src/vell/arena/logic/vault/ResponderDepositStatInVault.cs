/*
 * Applies the authored operation to the vault once for each target, with the scaled stat as the
 * amount.
 */
namespace Vell.Arena;

/// <summary>Deposits a stat of each target, one after the other.</summary>
public sealed class ResponderDepositStatInVault : VaultOperationResponder
{
    [Authored] public AlienStatType statType;
    [Authored] public double scale = 1;
    [Authored] public TargetSelector targetSelector = null!;

    public override void DispatchEvent(IVantrelWrapper? extras)
    {
        // With Set as the operation, only the last target's stat remains.
        foreach (var tork in targetSelector.CurrentValidTorkTargets.Current)
            Apply((decimal)(scale * tork.Stats.GetStat(statType).TotalStatValue));
    }
}
