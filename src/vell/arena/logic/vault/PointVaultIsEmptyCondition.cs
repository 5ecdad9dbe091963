/*
 * Publishes whether the total of a vault is exactly zero, as a value that others can observe. It
 * follows the total only between enabling and deactivation.
 */
using Kestra.Vantrel.Util;

namespace Vell.Arena;

public sealed class PointVaultIsEmptyCondition : VantrelInitializableBehaviour, IDispatcherCondition
{
    [Authored] public CVXPointVault pointVault = null!;

    /// <summary>Whether the vault is empty. Rounds don't matter, despite the name.</summary>
    readonly DiscernibleStruct<bool> _discernibleRoundPassed = new();

    public IDiscernibleValue<bool> DiscernibleCondition => _discernibleRoundPassed;

    IDiscernibleValue<decimal> Total => pointVault.PointVault.TotalCount;

    protected override void InitializedThenEnabled()
    {
        Total.OnValueChanged += Check;
        // The total may have changed while nothing was subscribed, so the value is brought up to
        // date without waiting for the next change.
        Check();
    }

    protected override void Deactivated() => Total.OnValueChanged -= Check;

    void Check() => _discernibleRoundPassed.UpdateValue(Total.Current == 0);
}
