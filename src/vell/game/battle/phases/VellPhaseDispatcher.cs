namespace Vell.Game.Battle;

/// <summary>Dispatches whenever the battle enters the phase, and at once if it is in that phase already.</summary>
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
