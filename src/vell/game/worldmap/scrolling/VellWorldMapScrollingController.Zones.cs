/*
 * Moves the map from one zone to another and keeps the current galaxy and zone. AdvanceToZone
 * stops any drag, closes the focus and starts the background's flight. While the old planet is
 * covered, the background calls back to swap the nodes, which stay transparent until its promise
 * resolves. Only then are they shown and the scroll position set, within the drag area measured
 * during the swap. AdvanceToNextZone picks the neighbouring zone and takes the same path.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

// Travelling between planets.
public sealed partial class VellWorldMapScrollingController
{
    IWorldMapData? currentGalaxy;
    VellMapZone? currentZone;
    bool isTransitioning;

    public event Action<VellMapZone>? OnWillTransitionToZone;
    public event Action<VellMapZone>? OnTransitionIntoZoneFinished;

    /// <param name="fromBeginning">Whether to start at the first node instead of the last, if there is no node to centre on.</param>
    public IPromise AdvanceToZone(IWorldMapData galaxy, VellMapZone? zoneToTransitionTo, bool fromBeginning, VellMapNode? nodeToCenterOn)
    {
        if (isTransitioning) return Refuse("Tried to advance to next zone, already transitioning", "Already transitioning");
        if (zoneToTransitionTo is not { } zone) return Refuse("Tried to advance to a null zone!", "Can't transition to null zone");
        isScrolling.UpdateValue(false);
        ResetDragVars();
        uiPanel.CloseFocus(NodeDeselectionReason.TransitionedZones);
        // Drag and focus have already been reset at this point, but the map isn't centred again
        // and neither event is raised.
        if (galaxy == currentGalaxy && zone == currentZone) return new Deferred().Resolve();

        HideIndicators();
        // Kept for the callback below, which runs after currentZone has been overwritten and still
        // has to hide the old nodes.
        var previousZone = currentZone;
        (currentGalaxy, currentZone) = (galaxy, zone);
        OnWillTransitionToZone?.Invoke(zone);
        // Stops Frame from scrolling and TryTapArrows from queueing another journey. It is set
        // before the handlers are attached, because on the first visit EnterZone returns a promise
        // that is already resolved.
        isTransitioning = true;
        var background = backgroundController.EnterZone(galaxy, zone, changeMap: () =>
        {
            if (previousZone != null) HideNodes(previousZone);
            SetupNodes(zone);
            uiPanel.UpdateZoneHeader(zone);
        });
        background.Done(() =>
        {
            isTransitioning = false;
            ShowNodes();
            if (nodeToCenterOn != null) SnapTo(nodeToCenterOn);
            else SnapTo(fromBeginning ? DragAreaMinX : DragAreaMaxX);
            cameraProvider.NodeCameraHandle.JumpToDestination();
            OnTransitionIntoZoneFinished?.Invoke(zone);
        }).Fail(_ =>
        {
            isTransitioning = false;
            // The zone has already become the current one, so event handlers have to know it even if the transition has failed.
            OnTransitionIntoZoneFinished?.Invoke(zone);
        });
        return background;
    }

    /// <summary>The first planet follows the last one, and vice versa.</summary>
    public IPromise AdvanceToNextZone(bool forward)
    {
        var zones = worldMap.Zones;
        int index = 0;
        while (index < zones.Count && zones[index] != currentZone) index++;
        // A current zone that isn't in the list gives -1, which leads to the first zone going
        // forward and the last going back. With three zones, forward from index 2 gives 3, which
        // is out of range and wraps to the first. An empty list gives null, which AdvanceToZone
        // refuses.
        int next = index == zones.Count ? -1 : forward ? index + 1 : index - 1;
        var zone = next >= 0 && next < zones.Count ? zones[next] : forward ? zones.FirstOrDefault() : zones.LastOrDefault();
        // The direction also decides the starting end: going forward begins at the first node,
        // going back at the last.
        return AdvanceToZone(currentGalaxy!, zone, forward, nodeToCenterOn: null);
    }

    /// <summary>Makes the nodes visible that <see cref="SetupNodes"/> has placed.</summary>
    public void ShowNodes() => nodeLayoutContainer.canvasGroup.Alpha = 1;

    public void HideNodes(VellMapZone zone)
    {
        foreach (var node in zone.Nodes) node.Hide();
    }

    public void SetupNodes(VellMapZone zone)
    {
        nodeLayoutContainer.canvasGroup.Alpha = 0;
        nodeLayoutContainer.SetScenery(zone);
        foreach (var node in zone.Nodes) node.Display();
        nodeLayoutContainer.ForceLayout();
        // Measured after the forced layout, because scrolling is clamped to the positions that the
        // nodes have now.
        dragArea = nodeLayoutContainer.GetWorldRectFirstToLastNodeCenters();
    }

    static IPromise Refuse(string log, string error)
    {
        Snitch.LogError(log);
        return new Deferred().Reject(new InvalidOperationException(error));
    }
}
