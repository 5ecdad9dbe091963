namespace Vell.Game.Scripting;

public enum SetLayoutMode { SetMinHeightByCurrentWidth, SetMinWidthByCurrentHeight }

/// <summary>Sets an element's minimum height or width to a multiple of its other side's current size.</summary>
public sealed class OnActionSetLayoutElement : Component, IActionResponder
{
    [Authored] internal LayoutElement layoutElement = null!;
    [Authored] internal SetLayoutMode layoutMode;
    [Authored] internal float setTo = 2;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        var size = ((UIRect)Transform).Rect;
        if (layoutMode == SetLayoutMode.SetMinHeightByCurrentWidth) layoutElement.MinHeight = MathF.Round(size.Width * setTo);
        else layoutElement.MinWidth = MathF.Round(size.Height * setTo);
    }
}
