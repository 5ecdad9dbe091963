/*
 * Passes on the node view's events to the responders on this object, but only if the node's state
 * equals the authored one. A reconfigured node is dispatched without a queue, so each
 * QueueableStep shows its final state at once. A state change hands over the queue that came with
 * the event, to which the steps are added.
 */
namespace Vell.Game.WorldMap;

/// <summary>Lets the responders on the same object show that a node has reached a certain state.</summary>
public sealed class OnNodeStateChangeDispatcher : VantrelInitializableBehaviour
{
    [Authored] internal WorldMapNodeState State;
    [Inject] readonly VellNodeView nodeView = null!;

    readonly List<IQueueableActionResponder> responders = [];

    protected override void Initialized()
    {
        Object.GetAll(responders);
    }

    protected override void InitializedThenEnabled()
    {
        nodeView.OnNodeReconfigured += ShowInitialState;
        nodeView.OnNodeStateChanged += ShowChange;
    }

    protected override void Deactivated()
    {
        nodeView.OnNodeReconfigured -= ShowInitialState;
        nodeView.OnNodeStateChanged -= ShowChange;
    }

    void ShowInitialState(VellMapNode node)
    {
        // In any other state nothing is dispatched, so the responders keep what they showed
        // before.
        if (node.State == State) Dispatch(actionQueue: null, State, NodeDispatchTrigger.InitialState);
    }

    void ShowChange(IPriorityActionQueue? actionQueue, WorldMapNodeState newState)
    {
        // The queue may be null here too; a QueueableStep then shows its final state immediately.
        if (newState == State) Dispatch(actionQueue, newState, NodeDispatchTrigger.StateChange);
    }

    void Dispatch(IPriorityActionQueue? actionQueue, WorldMapNodeState newState, NodeDispatchTrigger trigger)
    {
        foreach (var responder in responders) responder.DispatchEvent(trigger, actionQueue, new BasicActionResponse<WorldMapNodeState>(newState));
    }
}
