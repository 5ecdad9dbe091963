namespace Vell.Game.Scripting;

public enum SetLayoutMode { SetMinHeightByCurrentWidth, SetMinWidthByCurrentHeight }

/// <summary>Sets an element's minimum height to a multiple of this object's current width, or its minimum width to a multiple of this object's height.</summary>
public sealed class OnActionSetLayoutElement : Component, IActionResponder
{
    [Authored] internal LayoutElement layoutElement = null!;
    [Authored] internal SetLayoutMode layoutMode;

    /// <summary>The factor.</summary>
    [Authored] internal float setTo = 2;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        var size = ((UIRect)Transform).Rect;
        if (layoutMode == SetLayoutMode.SetMinHeightByCurrentWidth) layoutElement.MinHeight = MathF.Round(size.Width * setTo);
        else layoutElement.MinWidth = MathF.Round(size.Height * setTo);
    }
}
