using System.Globalization;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Services;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <param name="actionQueue">Receives the steps that show the change. If null, the change is shown immediately.</param>
public delegate void NodeStateChangedDelegate(IPriorityActionQueue? actionQueue, WorldMapNodeState newState);

/// <summary>The visible part of a node, which the player can tap.</summary>
public abstract class VellNodeView : VantrelInitializableBehaviour, IPointerDownHandler, IPointerUpHandler, IBeginDragHandler, IDragHandler
{
    /// <summary>The priority of scrolling to the node. Steps that change the node have a lower one, so that the player sees the change.</summary>
    internal const int FocusPriority = 1000;

    [Authored] internal FocusCameraHandle focusCameraHandle = null!;
    [Authored] internal PathLine forwardLine = null!;

    /// <summary>Shows the number of the node.</summary>
    [Authored] internal Label nodeInfo = null!;
    [Authored] internal SceneObject rewardComp = null!;
    [Authored] internal UIRect rewardSpriteArea = null!;

    [Inject] readonly IWorldMapDragHandler dragHandler = null!;
    [Inject] readonly ISelectedNodeProvider selectedNodeProvider = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly VellWorldMapActionQueue parentActionQueue = null!;
    [Inject] readonly VellWorldMapScrollingController scrollingController = null!;
    [Inject] readonly WorldMapSettingsScriptable worldMapSettings = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [InjectOptional] readonly WorldMapDebugProvider? debugProvider;

    readonly BooleanLensManager lensManagerUnselectable = new();
    ILens? lensUnselectableLocked;
    FillableSlotAvatarSprite? rewardSprite;
    bool pointerDownOnNode;

    /// <summary>Raised when the view gets a node to show, before any event about a change of that node.</summary>
    public event Action<VellMapNode>? OnNodeReconfigured;
    public event NodeStateChangedDelegate? OnNodeStateChanged;
    public event Action<IPriorityActionQueue?>? OnNodeUnlocked;
    public event Action<IPriorityActionQueue?>? OnNodeCompleted;
    public event Action<VellNodeView, Deferred<NodeDeselectionReason>>? OnNodeSelected;

    /// <summary>Null while the view waits in its pool.</summary>
    public VellMapNode? Node { get; protected set; }

    public virtual bool IsSelectable => !lensManagerUnselectable.AnyLensesExist();
    public bool IsSelected => SelectionPromise != null;

    /// <summary>Resolved when the selection ends. Null while the node isn't selected.</summary>
    public Deferred<NodeDeselectionReason>? SelectionPromise { get; private set; }
    public Vector2 PlanePosition => new(Transform.Position.X, Transform.Position.Y);

    [field: Inject] public TutorialTracker Tracker { get; } = null!;

    /// <summary>The rewards that the node would give now.</summary>
    protected virtual RewardInformation Rewards => default;

    public virtual void Setup(VellMapNode node)
    {
        Node = node;
        node.OnNodeLocked += NodeLocked;
        node.OnNodeUnlocked += NodeUnlocked;
        node.OnNodeVisited += NodeChanged;
        node.OnNodeCompleted += NodeChanged;
        nodeInfo.Text = node.NodeIndex.ToString(CultureInfo.InvariantCulture);
        if (node.State == WorldMapNodeState.Locked) HoldUnselectable();
        focusCameraHandle.Transform.LocalPosition = Vector3.Zero;
        forwardLine.Object.SetActive(node.NodeLocalIndex < node.ViewInfo.NumNodesInZone);
        ShowReward();
        OnNodeReconfigured?.Invoke(node);
    }

    public virtual void Cleanup(bool returnToPool)
    {
        if (Node is { } node)
        {
            node.OnNodeLocked -= NodeLocked;
            node.OnNodeUnlocked -= NodeUnlocked;
            node.OnNodeVisited -= NodeChanged;
            node.OnNodeCompleted -= NodeChanged;
            Node = null;
        }
        if (returnToPool) rewardSprite?.ReturnToPool();
        // The player can't end the selection of a node that is no longer visible.
        if (returnToPool && SelectionPromise is { } selection && selection.IsPending()) selection.Resolve(NodeDeselectionReason.TransitionedZones);
        rewardSprite = null;
        LensUtilities.FlushLens(ref lensUnselectableLocked);
        pointerDownOnNode = false;
    }

    /// <summary>Returns a promise for the end of the selection, or null if the node can't be selected.</summary>
    public Deferred<NodeDeselectionReason>? TrySelecting()
    {
        if (SelectionPromise is { } current && current.IsPending()) return current;
        if (!IsSelectable) return null;
        if (selectedNodeProvider.SelectedNodePromise is { } other && other.IsPending()) other.Resolve(NodeDeselectionReason.SelectedNewNode);

        var promise = SelectionPromise = new();
        focusCameraHandle.Object.SetActive(true);
        promise.Always(() =>
        {
            SelectionPromise = null;
            if (focusCameraHandle.IsAlive()) focusCameraHandle.Object.SetActive(false);
        });
        OnSelected(promise);
        OnNodeSelected?.Invoke(this, promise);
        signalBus.Fire(new NodeSelectedSignal(this, promise));
        return promise;
    }

    /// <summary>Prevents the node from being selected until the lens is finished.</summary>
    public ILens RequestMakeNodeUnselectable() => lensManagerUnselectable.CreateLens();

    public virtual void PointerDown(PointerEvent pointer) => pointerDownOnNode = true;

    public virtual void PointerUp(PointerEvent pointer)
    {
        if (!pointerDownOnNode) return;
        pointerDownOnNode = false;
        if (pointer.IsEligibleForClick) OnNodePressed();
    }

    /// <summary>Passes the drag on to the map.</summary>
    public virtual void DragBegan(PointerEvent pointer)
    {
        pointerDownOnNode = false;
        dragHandler.HandleGUITouch(pointer);
    }

    public virtual void Dragged(PointerEvent pointer) { }

    protected virtual void OnNodePressed()
    {
        if (Tracker.WantsOtherScene(sceneDB)) return;
        var sound = TrySelecting() != null ? worldMapSettings.SoundSelectNode : worldMapSettings.SoundTapNodeLocked;
        audioPlayer.PlayClip(sound, CVXAudioClipType.Menu, volume: 1);
    }

    /// <param name="promiseSelected">Settled when the node is deselected.</param>
    protected virtual void OnSelected(Deferred<NodeDeselectionReason> promiseSelected) { }

    protected override void Destroyed() => Cleanup(returnToPool: false);

    void ShowReward()
    {
        string id = Rewards.GetFirstFixedRewardID();
        var resource = id.Length > 0 && Node!.State != WorldMapNodeState.Complete ? scriptableDatabase.GetResource(id) as IUIItemResource : null;
        rewardComp.SetActive(resource != null);
        if (resource != null) rewardSprite = spriteFactory.Create(resource.SimpleWeakAsset, rewardSpriteArea, sizeByMinWidthOrHeight: true);
    }

    void HoldUnselectable() => lensUnselectableLocked ??= RequestMakeNodeUnselectable();

    void NodeLocked(VellMapNode _)
    {
        HoldUnselectable();
        ReportNodeChangedState(silently: false);
    }

    void NodeUnlocked(VellMapNode _, bool silently)
    {
        LensUtilities.FlushLens(ref lensUnselectableLocked);
        ReportNodeChangedState(silently);
    }

    void NodeChanged(VellMapNode _) => ReportNodeChangedState(silently: false);

    /// <summary>Lets all event handlers add their steps first, and only then puts the complete sequence into the map's queue.</summary>
    void ReportNodeChangedState(bool silently)
    {
        var node = Node!;
        var state = node.State;
        QueueablePriorityActionQueue? queue = null;
        if (!silently && debugProvider is not { IsSkippingQueuedActions: true })
        {
            queue = new($"node_queue_{state} : {node.ParentZoneId}-{node.Id}", parentActionQueue.PopNextNodeActionPriority());
            queue.Enqueue(SimplePrioritizedAction.ForPromise("focus_node:" + node.Id, FocusPriority, () => scrollingController.AutoScrollTo(node)));
        }
        OnNodeStateChanged?.Invoke(queue, state);
        if (state == WorldMapNodeState.Complete) OnNodeCompleted?.Invoke(queue);
        else if (state == WorldMapNodeState.UnlockedUnvisited) OnNodeUnlocked?.Invoke(queue);
        if (queue != null) parentActionQueue.Enqueue(queue);
    }
}
