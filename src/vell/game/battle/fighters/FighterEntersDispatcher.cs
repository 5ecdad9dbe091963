namespace Vell.Game.Battle;

/// <summary>Dispatches whenever this alien of a team begins to fight.</summary>
public sealed class FighterEntersDispatcher : BaseDispatcher
{
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;

    [Authored] public Side side;

    /// <summary>Its place in the team.</summary>
    [Authored] public int alienIndex;

    bool isFighting;

    protected override void Created() => characterBattleManager.OnCharacterSwitch += HandleSwitch;
    protected override void Destroyed() => characterBattleManager.OnCharacterSwitch -= HandleSwitch;

    /// <summary>The player's first alien is told more than once: before it enters, and also by a place that needn't be its own.</summary>
    void HandleSwitch(Side changed, int index)
    {
        if (changed != side) return;
        bool wasFighting = isFighting;
        isFighting = characterBattleManager.IsStarted(side) && characterBattleManager.IndexOf(side) == alienIndex;
        if (isFighting && !wasFighting) Dispatch();
    }
}
