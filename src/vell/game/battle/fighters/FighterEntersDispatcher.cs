namespace Vell.Game.Battle;

/// <summary>Dispatches whenever this alien of a team begins to fight.</summary>
public sealed class FighterEntersDispatcher : BaseDispatcher
{
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;

    [Authored] public Side side;

    /// <summary>Its place in the team.</summary>
    [Authored] public int alienIndex;

    protected override void Created() => characterBattleManager.OnCharacterSwitch += Notice;
    protected override void Destroyed() => characterBattleManager.OnCharacterSwitch -= Notice;

    void Notice(Side changed, int index)
    {
        if (changed == side && index == alienIndex) Dispatch();
    }
}
