using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>
/// Holds for good once enough rounds have passed since it was enabled. Before the first round of a bout the last one of the bout before
/// still counts: what is to begin with the bout has to be switched on in its first round.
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
