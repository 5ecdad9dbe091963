using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Holds for good once so many rounds have passed since it was enabled.</summary>
public sealed class RoundPassedCondition : Component, IDispatcherCondition
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public int Rounds;

    readonly DiscernibleStruct<bool> _discernibleRoundPassed = new();
    int initializingRound;

    public IDiscernibleValue<bool> DiscernibleCondition => _discernibleRoundPassed;

    IDiscernibleValue<int> Round => combatSystem.CombatTurnManager.DiscernibleRoundNumber;

    protected override void Activated()
    {
        initializingRound = Round.Current;
        Round.OnValueChanged += Check;
        Check();
    }

    protected override void Deactivated() => Round.OnValueChanged -= Check;

    void Check()
    {
        if (Round.Current - initializingRound >= Rounds) _discernibleRoundPassed.UpdateValue(true);
    }
}
