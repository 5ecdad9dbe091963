namespace Vell.Game.Battle;

/// <summary>Dispatches whenever the battle enters a phase, and at once when it is in it already.</summary>
public sealed class VellPhaseDispatcher : BaseDispatcher
{
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public VellCombatPhase phaseToTrigger;

    protected override void Initialized()
    {
        combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged += OnPhaseChanged;
        OnPhaseChanged();
    }

    protected override void Destroyed()
    {
        if (IsInitialized) combatSystem.CombatPhaseManager.EncounterInfo.OnValueChanged -= OnPhaseChanged;
    }

    void OnPhaseChanged()
    {
        if (combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == phaseToTrigger) Dispatch();
    }
}
