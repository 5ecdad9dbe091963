namespace Vell.Game.Board;

/// <summary>Dispatches when a drag on its own object begins or ends.</summary>
public sealed class DragDispatcher : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    [Authored] public BaseDispatcher? OnDragBegin, OnDragEnd;

    public void DragBegan(PointerEvent pointer) => OnDragBegin.IfAlive()?.Dispatch();
    public void Dragged(PointerEvent pointer) { }
    public void DragEnded(PointerEvent pointer) => OnDragEnd.IfAlive()?.Dispatch();
}
