namespace Vell.Arena;

/// <summary>Dispatches whenever a value of one of the two fighting aliens changes, or another alien steps in, as long as both are there.</summary>
public sealed class TorkInstanceValuesChangedDispatcher : BaseDispatcher
{
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    CombatTorkInstance? cachedMyTork, cachedOpponentTork;

    ICombatTeam OpposingTeam => targeter.TargetTeamFacade.CombatTeam;

    public void ConfigureMyTork() => Configure(ref cachedMyTork, combatTeam);
    public void ConfigureOpponentTork() => Configure(ref cachedOpponentTork, OpposingTeam);

    public void AttemptDispatch()
    {
        if (cachedMyTork != null && cachedOpponentTork != null) Dispatch();
    }

    protected override void Activated()
    {
        ConfigureMyTork();
        ConfigureOpponentTork();
        combatTeam.CurrentCombatTorkInstance.OnValueChanged += ConfigureMyTork;
        OpposingTeam.CurrentCombatTorkInstance.OnValueChanged += ConfigureOpponentTork;
    }

    protected override void Deactivated()
    {
        combatTeam.CurrentCombatTorkInstance.OnValueChanged -= ConfigureMyTork;
        OpposingTeam.CurrentCombatTorkInstance.OnValueChanged -= ConfigureOpponentTork;
        if (cachedMyTork != null) cachedMyTork.ValuesChanged -= AttemptDispatch;
        if (cachedOpponentTork != null) cachedOpponentTork.ValuesChanged -= AttemptDispatch;
        cachedMyTork = cachedOpponentTork = null;
    }

    /// <summary>A team between two aliens keeps the last one, but nobody listens to it any more.</summary>
    void Configure(ref CombatTorkInstance? cached, ICombatTeam team)
    {
        if (cached != null) cached.ValuesChanged -= AttemptDispatch;
        if (team.CurrentCombatTorkInstance.Current is { } current)
        {
            cached = current;
            current.ValuesChanged += AttemptDispatch;
        }
        AttemptDispatch();
    }
}
