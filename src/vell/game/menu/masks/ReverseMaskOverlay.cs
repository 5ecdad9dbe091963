/*
 * Draws a dark rectangle with gaps and lets touches through the same gaps. Both the drawing and
 * the hit test read the masks' current rects, so they agree on where the holes are. The two
 * private lists are buffers that are refilled for each drawing.
 */
namespace Vell.Game.Menu;

/// <summary>Darkens the rectangle and blocks touches, except in the holes.</summary>
public sealed class ReverseMaskOverlay : Graphic
{
    readonly List<float> edgeHeights = [];
    readonly List<Rect> holeAreas = [];

    public List<ReverseMask> Holes { get; } = [];

    protected override bool IsHit(Vector2 localPoint)
    {
        foreach (var hole in Holes)
            if (GetArea(hole).Contains(localPoint)) return false;
        return true;
    }

    /// <summary>Draws horizontal strips that are cut at the upper and lower edge of each hole.</summary>
    protected override void DrawGraphic(GraphicContext context)
    {
        var bounds = Rect.Rect;
        uint color = PackedColor(context);
        holeAreas.Clear();
        foreach (var hole in Holes) holeAreas.Add(GetArea(hole));
        // A strip is filled from left to right, which needs the holes in the order of their left
        // edges.
        holeAreas.Sort(static (a, b) => a.X.CompareTo(b.X));
        edgeHeights.Clear();
        edgeHeights.Add(bounds.Y);
        edgeHeights.Add(bounds.Top);
        foreach (var area in holeAreas)
        {
            // Edges outside the bounds move onto the border, where they only yield strips without
            // height, which are skipped.
            edgeHeights.Add(Math.Clamp(area.Y, bounds.Y, bounds.Top));
            edgeHeights.Add(Math.Clamp(area.Top, bounds.Y, bounds.Top));
        }
        edgeHeights.Sort();
        for (int i = 0; i + 1 < edgeHeights.Count; i++)
        {
            var (low, high) = (edgeHeights[i], edgeHeights[i + 1]);
            if (high <= low) continue;
            float x = bounds.X;
            foreach (var area in holeAreas)
            {
                // As the strips are cut at the edges of the holes, a hole spans a strip fully or
                // not at all. With bounds from 0 to 100 and a hole from 20 to 50, only the strip
                // from 20 to 50 gets a gap.
                if (area.Y > low || area.Top < high) continue;
                Fill(x, low, area.X, high);
                // Never moves back when holes overlap: after one from 10 to 80, another from 20 to
                // 40 leaves x at 80.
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
    static Rect GetArea(ReverseMask hole)
    {
        var holeRect = (UIRect)hole.Transform;
        return new(holeRect.AnchoredPosition.X - holeRect.SizeDelta.X / 2, holeRect.AnchoredPosition.Y - holeRect.SizeDelta.Y / 2, holeRect.SizeDelta.X, holeRect.SizeDelta.Y);
    }
}
