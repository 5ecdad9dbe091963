namespace Vell.Game.Menu;

/// <summary>Darkens the rectangle and blocks touches, except in the holes.</summary>
public sealed class ReverseMaskOverlay : Graphic
{
    readonly List<float> edges = [];
    readonly List<Rect> areas = [];

    public List<ReverseMask> Holes { get; } = [];

    protected override bool IsHit(Vector2 localPoint)
    {
        foreach (var hole in Holes)
            if (AreaOf(hole).Contains(localPoint)) return false;
        return true;
    }

    /// <summary>Draws horizontal strips that are cut at the upper and lower edge of each hole.</summary>
    protected override void DrawGraphic(GraphicContext context)
    {
        var bounds = Rect.Rect;
        uint color = PackedColor(context);
        areas.Clear();
        foreach (var hole in Holes) areas.Add(AreaOf(hole));
        areas.Sort(static (a, b) => a.X.CompareTo(b.X));
        edges.Clear();
        edges.Add(bounds.Y);
        edges.Add(bounds.Top);
        foreach (var area in areas)
        {
            edges.Add(Math.Clamp(area.Y, bounds.Y, bounds.Top));
            edges.Add(Math.Clamp(area.Top, bounds.Y, bounds.Top));
        }
        edges.Sort();
        for (int i = 0; i + 1 < edges.Count; i++)
        {
            var (low, high) = (edges[i], edges[i + 1]);
            if (high <= low) continue;
            float x = bounds.X;
            foreach (var area in areas)
            {
                if (area.Y > low || area.Top < high) continue;
                Fill(x, low, area.X, high);
                x = Math.Max(x, area.Right);
            }
            Fill(x, low, bounds.Right, high);
        }

        void Fill(float left, float low, float right, float high)
        {
            if (right > left)
                context.List.AddRect(PixelTexture.White, Material, Transform.LocalToWorld, new(left, low), new(right - left, high - low), Vector2.Zero, Vector2.One, color);
        }
    }

    /// <summary>Holes are children of this object and positioned from its centre.</summary>
    static Rect AreaOf(ReverseMask hole)
    {
        var holeRect = (UIRect)hole.Transform;
        return new(holeRect.AnchoredPosition.X - holeRect.SizeDelta.X / 2, holeRect.AnchoredPosition.Y - holeRect.SizeDelta.Y / 2, holeRect.SizeDelta.X, holeRect.SizeDelta.Y);
    }
}
