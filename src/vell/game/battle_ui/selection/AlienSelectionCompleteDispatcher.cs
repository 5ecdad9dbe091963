/*
 * Relays the pool's OnSelectionCompleted to Dispatch, subscribing on enabling and unsubscribing on
 * deactivation, so that a deactivated dispatcher no longer reacts to closing panels.
 */
namespace Vell.Game.BattleUi;

/// <summary>Dispatches each time an alien selection has ended.</summary>
public sealed class AlienSelectionCompleteDispatcher : BaseDispatcher
{
    [Inject] readonly AlienSelectionPanel.Pool _alienSelectionPool = null!;

    protected override void InitializedThenEnabled() => _alienSelectionPool.OnSelectionCompleted += Dispatch;

    protected override void Deactivated() => _alienSelectionPool.OnSelectionCompleted -= Dispatch;
}
