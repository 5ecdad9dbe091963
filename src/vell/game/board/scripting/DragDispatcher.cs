namespace Vell.Game.Board;

/// <summary>Passes on the begin and the end of drags on its own object.</summary>
public sealed class DragDispatcher : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    [Authored] public BaseDispatcher? OnDragBegin, OnDragEnd;

    public void DragBegan(PointerEvent pointer) => OnDragBegin.IfAlive()?.Dispatch();
    public void Dragged(PointerEvent pointer) { }
    public void DragEnded(PointerEvent pointer) => OnDragEnd.IfAlive()?.Dispatch();
}
