namespace Vell.Game.WorldMap;

public enum NodeDispatchTrigger
{
    /// <summary>The node already had this state when it came into view.</summary>
    InitialState,
    StateChange,
}

/// <summary>Adds a step to the sequence that shows a change on the map. Without a queue, the step shows its final state at once.</summary>
public interface IQueueableActionResponder
{
    /// <param name="payload">Contains the new state of the node. Null if something else has changed.</param>
    void DispatchEvent(NodeDispatchTrigger trigger, IPriorityActionQueue? actionQueue, IVantrelWrapper? payload);
}
