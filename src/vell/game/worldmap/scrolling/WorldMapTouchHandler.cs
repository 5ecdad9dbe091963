/*
 * Passes the phases of a drag on to the scrolling controller and decides when a touch ends the
 * node selection.
 */
namespace Vell.Game.WorldMap;

/// <summary>Handles touches on empty parts of the map: they scroll the map and end the selection.</summary>
public sealed class WorldMapTouchHandler : Component
{
    [Inject] readonly ISelectedNodeProvider nodeSelector = null!;
    [Inject] readonly VellWorldMapScrollingController scrollingController = null!;

    public void StartDragWorld() => scrollingController.StartDrag();

    public void DragWorld(Vector3 delta, bool isLifted)
    {
        scrollingController.TouchDrag(delta.X, isLifted);
        // A purely vertical movement doesn't scroll the map, so it keeps the selection.
        if (delta.X != 0) EndSelection();
    }

    public void FinishDragWorld() => scrollingController.EndDrag();

    public void TappedOnEmptySpace(Vector2 screenPos, Vector3 scrollPlanePos)
    {
        // A tap that queues a journey leaves the selection alone here; AdvanceToZone closes the
        // focus later.
        if (!scrollingController.TryTapArrows(screenPos)) EndSelection();
    }

    void EndSelection()
    {
        // Resolves the promise only while it is pending, since many drag frames may follow the one
        // that ended the selection.
        if (nodeSelector.SelectedNodePromise is { } selection && selection.IsPending()) selection.Resolve(NodeDeselectionReason.TappedOnEmptySpace);
    }
}
