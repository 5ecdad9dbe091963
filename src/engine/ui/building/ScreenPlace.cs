namespace Vell.Engine;

/// <summary>
/// Extension methods that place rectangles by the coordinates of a screen's design: units from the upper left corner of the whole screen,
/// wherever the object is in the tree. Objects outside a screen, such as a row of a list, count from their own corner. Real screens are a
/// little higher or lower than the design; objects then move up or down with their surroundings, and areas change their height.
/// </summary>
public static class ScreenPlace
{
    /// <summary>Places a rectangle that keeps its size on every screen.</summary>
    public static TemplateNode At(this TemplateNode node, float x, float y, float width, float height) =>
        Put(node, x, y, width, height, stretches: false);

    /// <summary>Places a rectangle whose height changes with the screen's: a panel, a list or a group of objects.</summary>
    public static TemplateNode StretchingArea(this TemplateNode node, float x, float y, float width, float height) =>
        Put(node, x, y, width, height, stretches: true);

    /// <summary>Sets the size of something that is placed later: the root of a row, a card or a widget.</summary>
    public static TemplateNode Size(this TemplateNode node, float width, float height)
    {
        node.UIRect.SizeDelta = new(width, height);
        return node;
    }

    static TemplateNode Put(TemplateNode node, float x, float y, float width, float height, bool stretches)
    {
        // In the comparisons with .5f, objects up to half a unit away from an edge count as being at the edge.
        var rect = node.UIRect;
        var (left, top, parentWidth, parentHeight) = rect.Parent is UIRect parent ? GetDesignRect(parent) : (0, 0, width, height);
        (x, y) = (x - left, y - top);
        float bottom = parentHeight - y - height;
        (float low, float high) anchors = (1, 1);
        if (rect.Parent is UIRect outer && IsElastic(outer))
        {
            if (stretches) anchors = (bottom / parentHeight, 1 - y / parentHeight);
            // Objects at an edge stay there.
            else if (y <= .5f) anchors = (1, 1);
            else if (bottom <= .5f) anchors = (0, 0);
            else anchors = ((bottom + height / 2) / parentHeight, (bottom + height / 2) / parentHeight);
        }
        bool isFullWidth = x <= .5f && x + width >= parentWidth - .5f;
        rect.Pivot = new(.5f);
        (rect.AnchorMin, rect.AnchorMax) = (new(0, anchors.low), new(isFullWidth ? 1 : 0, anchors.high));
        rect.OffsetMin = new(x, bottom - anchors.low * parentHeight);
        rect.OffsetMax = new(isFullWidth ? x + width - parentWidth : x + width, bottom + height - anchors.high * parentHeight);
        return node;
    }

    /// <summary>Whether the rectangle's height depends on the screen.</summary>
    static bool IsElastic(UIRect rect) => IsScreen(rect) || rect.AnchorMin.Y != rect.AnchorMax.Y && rect.Parent is UIRect parent && IsElastic(parent);

    static bool IsScreen(UIRect rect) =>
        rect.Parent is not UIRect && (rect.AnchorMin != rect.AnchorMax || rect.Object.Get<Canvas>() is { Mode: CanvasMode.Camera });

    /// <summary>Returns where a rectangle lies in the screen's design: left, top, width, height.</summary>
    static (float Left, float Top, float Width, float Height) GetDesignRect(UIRect rect)
    {
        if (IsScreen(rect)) return (0, 0, ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight);
        if (rect.Parent is not UIRect parent) return (0, 0, rect.SizeDelta.X, rect.SizeDelta.Y);
        var (left, top, width, height) = GetDesignRect(parent);
        float right = width * rect.AnchorMax.X + rect.OffsetMax.X, bottom = height * rect.AnchorMin.Y + rect.OffsetMin.Y;
        float x = width * rect.AnchorMin.X + rect.OffsetMin.X, upper = height * rect.AnchorMax.Y + rect.OffsetMax.Y;
        return (left + x, top + height - upper, right - x, upper - bottom);
    }
}
