namespace Vell.Game.Menu;

/// <summary>Darkens the rectangle and takes its touches, but for the holes.</summary>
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

    /// <summary>In strips, each as high as no hole begins or ends in it.</summary>
    protected override void DrawGraphic(GraphicContext context)
    {
        var all = Rect.Rect;
        uint color = PackedColor(context);
        areas.Clear();
        foreach (var hole in Holes) areas.Add(AreaOf(hole));
        areas.Sort(static (a, b) => a.X.CompareTo(b.X));
        edges.Clear();
        edges.Add(all.Y);
        edges.Add(all.Top);
        foreach (var area in areas)
        {
            edges.Add(Math.Clamp(area.Y, all.Y, all.Top));
            edges.Add(Math.Clamp(area.Top, all.Y, all.Top));
        }
        edges.Sort();
        for (int i = 0; i + 1 < edges.Count; i++)
        {
            var (low, high) = (edges[i], edges[i + 1]);
            if (high <= low) continue;
            float x = all.X;
            foreach (var area in areas)
            {
                if (area.Y > low || area.Top < high) continue;
                Fill(x, low, area.X, high);
                x = Math.Max(x, area.Right);
            }
            Fill(x, low, all.Right, high);
        }

        void Fill(float left, float low, float right, float high)
        {
            if (right > left)
                context.List.Rect(PixelTexture.White, Material, Transform.LocalToWorld, new(left, low), new(right - left, high - low), Vector2.Zero, Vector2.One, color);
        }
    }

    /// <summary>They are the picture's children, placed from its middle.</summary>
    static Rect AreaOf(ReverseMask hole)
    {
        var place = (UIRect)hole.Transform;
        return new(place.AnchoredPosition.X - place.SizeDelta.X / 2, place.AnchoredPosition.Y - place.SizeDelta.Y / 2, place.SizeDelta.X, place.SizeDelta.Y);
    }
}
