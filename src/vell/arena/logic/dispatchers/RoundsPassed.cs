using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>
/// A condition that becomes true for good when enough rounds have passed since it was enabled. Until the first round of a bout begins,
/// the last round of the previous bout still counts: to count from the beginning of a bout, enable it in the first round.
/// </summary>
public abstract class RoundsPassed : VantrelInitializableBehaviour, IDispatcherCondition
{
    [Inject] readonly CombatSystem combatSystem = null!;

    readonly DiscernibleStruct<bool> _discernibleRoundPassed = new();
    int initializingRound;

    public IDiscernibleValue<bool> DiscernibleCondition => _discernibleRoundPassed;

    IDiscernibleValue<int> Round => combatSystem.CombatTurnManager.DiscernibleRoundNumber;

    protected abstract decimal NeededRounds { get; }

    protected override void Activated()
    {
        base.Activated();
        initializingRound = Round.Current;
        Round.OnValueChanged += Check;
        Check();
    }

    protected override void Deactivated() => Round.OnValueChanged -= Check;

    protected void Check()
    {
        if (Round.Current - initializingRound >= NeededRounds) _discernibleRoundPassed.UpdateValue(true);
    }
}
