namespace Vell.Arena;

/// <summary>Dispatches whenever a value of one of the two fighting aliens changes, or one of them is replaced. Begins once both teams have an alien.</summary>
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

    /// <summary>Keeps the last alien of a team that is between two aliens, but stops listening to it.</summary>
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
