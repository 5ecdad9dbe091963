namespace Vell.Game.WorldMap;

public enum NodeDispatchTrigger
{
    /// <summary>The node was like this when it came into view.</summary>
    InitialState,
    StateChange,
}

/// <summary>Adds a step to what is shown when something of the map changes. Without a queue it shows the end of its step at once.</summary>
public interface IQueueableActionResponder
{
    void DispatchEvent(NodeDispatchTrigger trigger, IPriorityActionQueue? actionQueue, IVantrelWrapper? provider);
}
