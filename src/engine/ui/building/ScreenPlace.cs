namespace Vell.Engine;

/// <summary>
/// Places rectangles by the numbers of a drawn screen: units from the upper left corner of the whole screen, wherever the object hangs.
/// What hangs on no screen, like a row, counts from its own corner. Real screens are a little higher or lower than the drawn one; then
/// everything moves up or down with its surroundings, and areas give way in height.
/// </summary>
public static class ScreenPlace
{
    /// <summary>Keeps its size on every screen.</summary>
    public static TemplateNode At(this TemplateNode node, float x, float y, float width, float height) =>
        Put(node, x, y, width, height, givesWay: false);

    /// <summary>Becomes higher and lower with the screen: panels, lists, and groups of things.</summary>
    public static TemplateNode Area(this TemplateNode node, float x, float y, float width, float height) =>
        Put(node, x, y, width, height, givesWay: true);

    /// <summary>The size of something that is placed later: the root of a row, a card, a widget.</summary>
    public static TemplateNode Size(this TemplateNode node, float width, float height)
    {
        node.UIRect.SizeDelta = new(width, height);
        return node;
    }

    static TemplateNode Put(TemplateNode node, float x, float y, float width, float height, bool givesWay)
    {
        var rect = node.UIRect;
        var (left, top, parentWidth, parentHeight) = rect.Parent is UIRect parent ? GetDesignRect(parent) : (0, 0, width, height);
        (x, y) = (x - left, y - top);
        float lower = parentHeight - y - height;
        (float low, float high) anchors = (1, 1);
        if (rect.Parent is UIRect around && IsElastic(around))
        {
            if (givesWay) anchors = (lower / parentHeight, 1 - y / parentHeight);
            // What touches an edge stays there.
            else if (y <= .5f) anchors = (1, 1);
            else if (lower <= .5f) anchors = (0, 0);
            else anchors = ((lower + height / 2) / parentHeight, (lower + height / 2) / parentHeight);
        }
        bool isFullWidth = x <= .5f && x + width >= parentWidth - .5f;
        rect.Pivot = new(.5f);
        (rect.AnchorMin, rect.AnchorMax) = (new(0, anchors.low), new(isFullWidth ? 1 : 0, anchors.high));
        rect.OffsetMin = new(x, lower - anchors.low * parentHeight);
        rect.OffsetMax = new(isFullWidth ? x + width - parentWidth : x + width, lower + height - anchors.high * parentHeight);
        return node;
    }

    /// <summary>Whether its height depends on the screen.</summary>
    static bool IsElastic(UIRect rect) => IsScreen(rect) || rect.AnchorMin.Y != rect.AnchorMax.Y && rect.Parent is UIRect parent && IsElastic(parent);

    static bool IsScreen(UIRect rect) =>
        rect.Parent is not UIRect && (rect.AnchorMin != rect.AnchorMax || rect.Object.Get<Canvas>() is { Mode: CanvasMode.Camera });

    /// <summary>Where a rectangle lies on the drawn screen: left, top, width, height.</summary>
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
