using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Is met, for good, once as many rounds have passed since it was enabled as the vault holds points.</summary>
public sealed class RoundPassedFromVaultCondition : VantrelInitializableBehaviour, IDispatcherCondition
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public CVXPointVault PointVaultBehaviour = null!;

    readonly DiscernibleStruct<bool> _discernibleRoundPassed = new();
    IDiscernibleValue<decimal> _vaultDiscernible = null!;
    int initializingRound;

    public IDiscernibleValue<bool> DiscernibleCondition => _discernibleRoundPassed;

    IDiscernibleValue<int> Round => combatSystem.CombatTurnManager.DiscernibleRoundNumber;

    protected override void Activated()
    {
        base.Activated();
        initializingRound = Round.Current;
        _vaultDiscernible = PointVaultBehaviour.PointVault.GetObservableCount(PointVaultTypes.Generic);
        Round.OnValueChanged += Check;
        _vaultDiscernible.OnValueChanged += Check;
        Check();
    }

    protected override void Deactivated()
    {
        Round.OnValueChanged -= Check;
        _vaultDiscernible.OnValueChanged -= Check;
    }

    void Check()
    {
        if (Round.Current - initializingRound >= _vaultDiscernible.Current) _discernibleRoundPassed.UpdateValue(true);
    }
}
