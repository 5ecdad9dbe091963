/*
 * Listens for selection signals while enabled and remembers the node along with the promise that
 * ends its selection. A new selection first resolves the old pending promise, and a promise that
 * settles clears the selection.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Keeps track of the selected node. At most one node is selected at a time.</summary>
public sealed class WorldMapNodeSelector : VantrelInitializableBehaviour, ISelectedNodeProvider
{
    [Inject] readonly SignalBus signalBus = null!;

    public VellNodeView? SelectedNode { get; private set; }
    public Deferred<NodeDeselectionReason>? SelectedNodePromise { get; private set; }

    protected override void InitializedThenEnabled() => signalBus.Subscribe<NodeSelectedSignal>(Select);
    protected override void Deactivated() => signalBus.Unsubscribe<NodeSelectedSignal>(Select);

    void Select(NodeSelectedSignal signal)
    {
        var promise = signal.deferredNodeDeselectionReason;
        if (SelectedNodePromise is { } previous && previous != promise && previous.IsPending()) previous.Resolve(NodeDeselectionReason.SelectedNewNode);
        (SelectedNode, SelectedNodePromise) = (signal.nodeView, promise);
        promise.Always(() =>
        {
            // A late callback of a replaced promise must not wipe the newer selection.
            if (SelectedNodePromise == promise) (SelectedNode, SelectedNodePromise) = (null, null);
        });
    }
}
