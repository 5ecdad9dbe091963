/*
 * Gives access to the saved progress of a node and reports its changes. The state isn't cached:
 * each read asks the persistence. Lock, Unlock, Visit and Complete first check the current state,
 * then save the new one and raise their event last, so handlers already read the new state, and a
 * call that changes nothing raises no event. Display and Hide are independent of this and control
 * the view through two methods that subclasses override.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>A node of the open galaxy, with the player's progress and its visibility.</summary>
public abstract class VellMapNode : VantrelInitializableBehaviour
{
    [Inject] readonly INodePersistence nodePersistence = null!;
    [Inject] readonly VellMapNodeViewInfo nodeInfo = null!;
    [Inject] readonly IWorldMapZoneData zoneData = null!;
    [Inject] readonly SignalBus signalBus = null!;

    /// <summary>
    /// Not null exactly while the node is displayed.
    /// </summary>
    Deferred? displayedPromise;

    public delegate void NodeDelegate(VellMapNode node);

    /// <param name="silently">Whether to change only the state, without an animation.</param>
    public delegate void NodeUnlockedDelegate(VellMapNode node, bool silently);

    public event NodeDelegate? OnNodeLocked;
    public event NodeUnlockedDelegate? OnNodeUnlocked;
    public event NodeDelegate? OnNodeVisited;
    public event NodeDelegate? OnNodeCompleted;

    public abstract IBaseWorldMapNodeData NodeData { get; }
    public VellMapNodeViewInfo ViewInfo => nodeInfo;

    /// <summary>The number of the node in its galaxy, starting at 1.</summary>
    public int NodeIndex => nodeInfo.NodeIndex;

    /// <summary>The number of the node in its zone, starting at 1.</summary>
    public int NodeLocalIndex => nodeInfo.NodeLocalIndex;
    public string Id => NodeData.Id;
    public string ParentZoneId => zoneData.Id;
    /// <summary>
    /// A node without a save is locked.
    /// </summary>
    public WorldMapNodeState State => nodePersistence.GetExistingNodeSave(ParentZoneId, Id)?.State ?? WorldMapNodeState.Locked;

    public void Display()
    {
        if (displayedPromise != null) return;
        displayedPromise = new();
        // Registered before the view is shown, so that any way of settling the promise hides the
        // view. The field is cleared first, which lets Display work again afterwards.
        displayedPromise.Always(() =>
        {
            displayedPromise = null;
            HideView();
        });
        ShowView();
    }

    /// <summary>
    /// Does nothing if the node isn't displayed.
    /// </summary>
    public void Hide() => displayedPromise?.Resolve();

    public void Lock()
    {
        if (State == WorldMapNodeState.Locked) return;
        SetState(WorldMapNodeState.Locked);
        OnNodeLocked?.Invoke(this);
    }

    /// <inheritdoc cref="NodeUnlockedDelegate"/>
    public void Unlock(bool silently)
    {
        if (State != WorldMapNodeState.Locked) return;
        SetState(WorldMapNodeState.UnlockedUnvisited);
        OnNodeUnlocked?.Invoke(this, silently);
    }

    /// <summary>Also unlocks a locked node.</summary>
    public void Visit()
    {
        // A completed node stays complete when it is visited again.
        if (State is not (WorldMapNodeState.Locked or WorldMapNodeState.UnlockedUnvisited)) return;
        SetState(WorldMapNodeState.UnlockedVisited);
        OnNodeVisited?.Invoke(this);
    }

    public void Complete()
    {
        // Accepts any other state, even a locked node, without passing through the states between.
        if (State == WorldMapNodeState.Complete) return;
        SetState(WorldMapNodeState.Complete);
        OnNodeCompleted?.Invoke(this);
        Snitch.Log("Node completed: " + this);
        // Comes after the event, so the node's own subscribers, such as its view, have reacted
        // before the listeners on the bus hear of it.
        signalBus.Fire(new NodeCompletedSignal(this));
    }

    public override string ToString() => $"{ParentZoneId}-{Id}";

    protected virtual void ShowView() { }
    protected virtual void HideView() { }

    void SetState(WorldMapNodeState state) => nodePersistence.CreateNodeSave(ParentZoneId, Id).SetState(state);
}
