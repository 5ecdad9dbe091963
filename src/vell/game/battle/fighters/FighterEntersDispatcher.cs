namespace Vell.Game.Battle;

/// <summary>Dispatches whenever this alien of a team begins to fight.</summary>
public sealed class FighterEntersDispatcher : BaseDispatcher
{
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;

    [Authored] public Side side;

    /// <summary>The alien's index in the team.</summary>
    [Authored] public int alienIndex;

    bool isFighting;

    protected override void Created() => characterBattleManager.OnCharacterSwitch += HandleSwitch;
    protected override void Destroyed() => characterBattleManager.OnCharacterSwitch -= HandleSwitch;

    /// <summary>
    /// Ignores the event's index and asks the manager: for the player's first alien, the event is raised more than once, also before the alien
    /// enters, and its index may be that of another alien.
    /// </summary>
    void HandleSwitch(Side changedSide, int index)
    {
        if (changedSide != side) return;
        bool wasFighting = isFighting;
        isFighting = characterBattleManager.IsStarted(side) && characterBattleManager.IndexOf(side) == alienIndex;
        if (isFighting && !wasFighting) Dispatch();
    }
}
