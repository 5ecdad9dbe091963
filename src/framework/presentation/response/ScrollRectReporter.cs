using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>Reports whether the scroll view on the same object is being dragged.</summary>
public class ScrollRectReporter : Component, IBeginDragHandler, IEndDragHandler
{
    readonly DiscernibleStruct<bool> currentlyDragging = new(false);

    [Authored] public BaseDispatcher? onDragBegin;
    [Authored] public BaseDispatcher? onDragEnd;

    public IDiscernibleValue<bool> CurrentlyDragging => currentlyDragging;

    public void DragBegan(PointerEvent pointer)
    {
        onDragBegin.IfAlive()?.Dispatch();
        currentlyDragging.UpdateValue(true);
    }

    public void DragEnded(PointerEvent pointer)
    {
        onDragEnd.IfAlive()?.Dispatch();
        currentlyDragging.UpdateValue(false);
    }
}
