using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public enum NodeDeselectionReason
{
    TappedOnEmptySpace,
    TappedOnInvalidNode,
    DismissedByUI,
    SelectedNewNode,
    TransitionedZones,
}

/// <summary>The selected node of the map. Both properties are null while no node is selected.</summary>
public interface ISelectedNodeProvider
{
    VellNodeView? SelectedNode { get; }
    Deferred<NodeDeselectionReason>? SelectedNodePromise { get; }
}
