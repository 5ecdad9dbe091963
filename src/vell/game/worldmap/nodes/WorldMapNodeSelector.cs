using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Remembers which node is selected. There is never more than one.</summary>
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
        if (SelectedNodePromise is { } last && last != promise && last.IsPending()) last.Resolve(NodeDeselectionReason.SelectedNewNode);
        (SelectedNode, SelectedNodePromise) = (signal.nodeView, promise);
        promise.Always(() =>
        {
            if (SelectedNodePromise == promise) (SelectedNode, SelectedNodePromise) = (null, null);
        });
    }
}
