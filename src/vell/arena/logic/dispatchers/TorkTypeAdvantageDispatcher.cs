namespace Vell.Arena;

/// <summary>Dispatches when the type of the team's alien stands so to that of its opponent, and anew whenever one of them changes.</summary>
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
        Attempt();
    }

    protected override void Deactivated()
    {
        combatTeam.CurrentCombatTorkInstance.OnValueChanged -= Attempt;
        OpposingTeam.CurrentCombatTorkInstance.OnValueChanged -= Attempt;
    }

    void Attempt()
    {
        if (combatTeam.CurrentCombatTorkInstance.Current is not { } own || OpposingTeam.CurrentCombatTorkInstance.Current is not { } other) return;
        bool wanted = attackSequenceProcessor.CheckRelationship(own, other) switch
        {
            AlienTypeRelationship.ADVANTAGE => dispatchOnAdvantage,
            AlienTypeRelationship.DISADVANTAGE => dispatchOnDisadvantage,
            _ => dispatchOnNeutral,
        };
        if (wanted) Dispatch();
    }
}
