using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>A condition that becomes true for good when as many rounds have passed since it was enabled as the vault holds points.</summary>
public sealed class RoundPassedFromVaultCondition : RoundsPassed
{
    [Authored] public CVXPointVault PointVaultBehaviour = null!;

    IDiscernibleValue<decimal> Points => PointVaultBehaviour.PointVault.GetObservableCount(PointVaultTypes.Generic);

    protected override decimal NeededRounds => Points.Current;

    protected override void Activated()
    {
        base.Activated();
        Points.OnValueChanged += Check;
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Points.OnValueChanged -= Check;
    }
}
