namespace Vell.Engine;

/// <summary>A whole texture, such as a camera's picture; with a corner radius of half its size it is a circle.</summary>
public sealed class RawImage : Graphic
{
    [Authored] public Texture? Texture;

    /// <summary>The shown part of the texture; y counts from the lower edge.</summary>
    [Authored] public Rect UvRect = new(0, 0, 1, 1);
    [Authored] public float CornerRadius;

    const int CornerSteps = 10;

    protected internal override void DrawGraphic(GraphicContext context)
    {
        if (Texture == null || Color.A <= 0) return;
        var rect = Rect.Rect;
        uint color = PackedColor(context);
        if (CornerRadius <= 0)
        {
            context.List.Rect(Texture, Material, Transform.LocalToWorld, rect.Min, rect.Size,
                new(UvRect.X, 1 - UvRect.Top), new(UvRect.Right, 1 - UvRect.Y), color);
            return;
        }
        DrawRounded(context.List, rect, color);
    }

    void DrawRounded(DrawList list, Rect rect, uint color)
    {
        float radius = Math.Min(CornerRadius, Math.Min(rect.Width, rect.Height) / 2);
        const int Rim = 4 * CornerSteps;
        list.Add(Texture!, Material, Rim + 1, Rim * 3, out var vertices, out var indices, out int first);
        var plane = Transform.LocalToWorld;
        vertices[Rim] = At(rect.Center);
        for (int i = 0; i < Rim; i++)
        {
            int corner = i / CornerSteps;
            float angle = (corner + i % CornerSteps / (CornerSteps - 1f)) * MathF.PI / 2;
            var middle = new Vector2(corner is 0 or 3 ? rect.Right - radius : rect.X + radius, corner < 2 ? rect.Top - radius : rect.Y + radius);
            vertices[i] = At(middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius);
            indices[i * 3] = first + Rim;
            indices[i * 3 + 1] = first + i;
            indices[i * 3 + 2] = first + (i + 1) % Rim;
        }

        DrawVertex At(Vector2 point)
        {
            var part = (point - rect.Min) / rect.Size;
            return new(Vector3.Transform(new Vector3(point, 0), plane),
                new(UvRect.X + UvRect.Width * part.X, 1 - UvRect.Y - UvRect.Height * part.Y), color);
        }
    }
}
