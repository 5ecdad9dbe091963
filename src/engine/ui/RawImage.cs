namespace Vell.Engine;

/// <summary>A whole texture in a rectangle, such as one that a camera draws into. With a corner radius of half its size it is a circle.</summary>
public sealed class RawImage : Graphic
{
    [Authored] public Texture? Texture;

    /// <summary>The visible part of the texture, as fractions. y counts from the lower edge.</summary>
    [Authored] public Rect UvRect = new(0, 0, 1, 1);
    [Authored] public float CornerRadius;

    /// <summary>The number of vertices on each rounded corner.</summary>
    const int CornerVertices = 10;

    protected internal override void DrawGraphic(GraphicContext context)
    {
        if (Texture == null || Color.A <= 0) return;
        var rect = Rect.Rect;
        uint color = PackedColor(context);
        if (CornerRadius <= 0)
        {
            context.List.AddRect(Texture, Material, Transform.LocalToWorld, rect.Min, rect.Size,
                new(UvRect.X, 1 - UvRect.Top), new(UvRect.Right, 1 - UvRect.Y), color);
            return;
        }
        DrawRounded(context, rect, color);
    }

    /// <summary>Draws the texture with rounded corners. The edge fades out over one pixel, so that the corners are smooth.</summary>
    void DrawRounded(GraphicContext context, Rect rect, uint color)
    {
        float radius = Math.Min(CornerRadius, Math.Min(rect.Width, rect.Height) / 2);
        // The vertices are the inner rim, which has the image's colour, the transparent outer rim, and the centre.
        const int Rim = 4 * CornerVertices;
        context.List.Add(Texture!, Material, Rim * 2 + 1, Rim * 9, out var vertices, out var indices, out int first);
        var plane = Transform.LocalToWorld;
        float halfPixel = .5f / MathF.Max(context.Pixels.Scale * new Vector2(plane.M21, plane.M22).Length(), .01f);
        vertices[Rim * 2] = At(rect.Center, color);
        for (int i = 0; i < Rim; i++)
        {
            // The corners are numbered from the upper right one, counter-clockwise.
            int corner = i / CornerVertices, next = (i + 1) % Rim;
            float angle = (corner + i % CornerVertices / (CornerVertices - 1f)) * MathF.PI / 2;
            var center = new Vector2(corner is 0 or 3 ? rect.Right - radius : rect.X + radius, corner < 2 ? rect.Top - radius : rect.Y + radius);
            var outwards = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            vertices[i] = At(center + outwards * (radius - halfPixel), color);
            vertices[Rim + i] = At(center + outwards * (radius + halfPixel), vertexColor: 0);
            // A triangle to the centre, and two between the rims.
            ReadOnlySpan<int> corners = [Rim * 2, i, next, i, Rim + i, Rim + next, i, Rim + next, next];
            for (int k = 0; k < corners.Length; k++) indices[i * 9 + k] = first + corners[k];
        }

        DrawVertex At(Vector2 point, uint vertexColor)
        {
            var fraction = Vector2.Clamp((point - rect.Min) / rect.Size, Vector2.Zero, Vector2.One);
            return new(Vector3.Transform(new Vector3(point, 0), plane),
                new(UvRect.X + UvRect.Width * fraction.X, 1 - UvRect.Y - UvRect.Height * fraction.Y), vertexColor);
        }
    }
}
