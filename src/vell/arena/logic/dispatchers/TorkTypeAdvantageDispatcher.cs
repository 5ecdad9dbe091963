/*
 * Listens to the current alien of its own team and of the targeted team while it is active. Each
 * change of either one runs Attempt, which asks the attack sequence processor for the relationship
 * and dispatches if the flag for that result is set.
 */
namespace Vell.Arena;

/// <summary>Dispatches if the alien's type has a chosen relationship to its opponent's type, and again whenever one of the two aliens changes.</summary>
public sealed class TorkTypeAdvantageDispatcher : BaseDispatcher
{
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;
    [Inject] readonly AttackSequenceProcessor attackSequenceProcessor = null!;

    [Authored] public bool dispatchOnAdvantage, dispatchOnDisadvantage, dispatchOnNeutral;

    ICombatTeam OpposingTeam => targeter.TargetTeamFacade.CombatTeam;

    protected override void Activated()
    {
        combatTeam.CurrentCombatTorkInstance.OnValueChanged += Attempt;
        OpposingTeam.CurrentCombatTorkInstance.OnValueChanged += Attempt;
        // Covers aliens that are already present, without waiting for a change.
        Attempt();
    }

    protected override void Deactivated()
    {
        combatTeam.CurrentCombatTorkInstance.OnValueChanged -= Attempt;
        OpposingTeam.CurrentCombatTorkInstance.OnValueChanged -= Attempt;
    }

    void Attempt()
    {
        // A team may have no current alien. Nothing is dispatched then, and the next change on
        // either side tries again.
        if (combatTeam.CurrentCombatTorkInstance.Current is not { } ownAlien || OpposingTeam.CurrentCombatTorkInstance.Current is not { } opponent) return;
        bool shouldDispatch = attackSequenceProcessor.CheckRelationship(ownAlien, opponent) switch
        {
            AlienTypeRelationship.ADVANTAGE => dispatchOnAdvantage,
            AlienTypeRelationship.DISADVANTAGE => dispatchOnDisadvantage,
            _ => dispatchOnNeutral,
        };
        if (shouldDispatch) Dispatch();
    }
}
