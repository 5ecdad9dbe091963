namespace Vell.Engine;

public enum ImageType { Simple, Sliced, Filled, Round }

public enum FillDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise }

/// <summary>A sprite that fills its rectangle: whole, nine-sliced, only up to an amount, or cut to a disc.</summary>
public sealed class Image : Graphic
{
    Sprite? sprite;

    [Authored]
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            sprite = value;
            MarkLayoutChanged();
        }
    }

    /// <summary>Shown instead of <see cref="Sprite"/> while it is set, for example for the state of a button.</summary>
    public Sprite? OverrideSprite;
    [Authored] public ImageType Type;
    [Authored] public bool PreserveAspect;

    /// <summary>The size of the corners relative to the original drawing. Use values below 1 for small copies of large frames.</summary>
    [Authored] public float SliceScale = 1;
    [Authored] public FillDirection FillDirection;

    /// <summary>The fraction that is shown, limited to 0 to 1 when drawn. Only for <see cref="ImageType.Filled"/>.</summary>
    [Authored] public float FillAmount = 1;

    /// <summary>Where the amounts 0 and 1 lie in the rectangle, for sprites with a margin around the part that fills.</summary>
    [Authored] public Vector2 FillRange = new(0, 1);

    public override Vector2 PreferredSize => sprite?.Size ?? Vector2.Zero;

    float ShownFraction => FillAmount <= 0 ? 0 : FillAmount >= 1 ? 1 : FillRange.X + (FillRange.Y - FillRange.X) * FillAmount;

    protected internal override void DrawGraphic(GraphicContext context)
    {
        if ((OverrideSprite ?? sprite) is not { } currentSprite || Color.A <= 0) return;
        var rect = Rect.Rect;
        if (PreserveAspect && currentSprite.Size is { X: > 0, Y: > 0 } artSize)
        {
            float scale = Math.Min(rect.Width / artSize.X, rect.Height / artSize.Y);
            var size = artSize * scale;
            rect = new(rect.Center.X - size.X / 2, rect.Center.Y - size.Y / 2, size.X, size.Y);
        }
        uint color = PackedColor(context);
        switch (Type)
        {
            case ImageType.Sliced when currentSprite.Border != default: DrawSliced(context.List, currentSprite, rect, color); break;
            case ImageType.Filled when ShownFraction < 1: DrawFilled(context.List, currentSprite, rect, color); break;
            case ImageType.Round: DrawDisc(context.List, currentSprite, rect, color); break;
            default: context.List.AddSprite(currentSprite, Material, Transform.LocalToWorld, rect.Min, rect.Size, color); break;
        }
    }

    void DrawSliced(DrawList list, Sprite sprite, Rect rect, uint color)
    {
        // X, Y, Z and W are the left, top, right and bottom border.
        var border = sprite.Border * SliceScale;
        // Corners that don't fit shrink together instead of overlapping.
        float fitX = Math.Min(1, rect.Width / Math.Max(1e-3f, border.X + border.Z));
        float fitY = Math.Min(1, rect.Height / Math.Max(1e-3f, border.Y + border.W));
        Span<float> x = [rect.X, rect.X + border.X * fitX, rect.Right - border.Z * fitX, rect.Right];
        Span<float> y = [rect.Y, rect.Y + border.W * fitY, rect.Top - border.Y * fitY, rect.Top];
        var (uvMin, uvMax) = (sprite.UvMin, sprite.UvMax);
        var unit = (uvMax - uvMin) / sprite.Size;
        Span<float> u = [uvMin.X, uvMin.X + sprite.Border.X * unit.X, uvMax.X - sprite.Border.Z * unit.X, uvMax.X];
        Span<float> v = [uvMax.Y, uvMax.Y - sprite.Border.W * unit.Y, uvMin.Y + sprite.Border.Y * unit.Y, uvMin.Y];
        var plane = Transform.LocalToWorld;

        // Nine quads between four rows of four vertices.
        list.Add(sprite.Texture, Material, vertexCount: 16, indexCount: 9 * 6, out var vertices, out var indices, out int first);
        for (int row = 0; row < 4; row++)
            for (int column = 0; column < 4; column++)
                vertices[row * 4 + column] = new(Vector3.Transform(new Vector3(x[column], y[row], 0), plane), new(u[column], v[row]), color);
        int index = 0;
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                int corner = first + row * 4 + column;
                indices[index++] = corner; indices[index++] = corner + 4; indices[index++] = corner + 5;
                indices[index++] = corner; indices[index++] = corner + 5; indices[index++] = corner + 1;
            }
    }

    void DrawFilled(DrawList list, Sprite sprite, Rect rect, uint color)
    {
        float amount = ShownFraction;
        if (amount <= 0) return;
        if (FillDirection == FillDirection.Clockwise)
        {
            DrawPie(list, sprite, rect, amount, color);
            return;
        }
        // The visible part, as fractions of the rectangle and the sprite from the lower left corner.
        var (from, to) = FillDirection switch
        {
            FillDirection.LeftToRight => (Vector2.Zero, new Vector2(amount, 1)),
            FillDirection.RightToLeft => (new Vector2(1 - amount, 0), Vector2.One),
            FillDirection.BottomToTop => (Vector2.Zero, new Vector2(1, amount)),
            _ => (new Vector2(0, 1 - amount), Vector2.One),
        };
        var uv = sprite.UvMax - sprite.UvMin;
        list.AddRect(sprite.Texture, Material, Transform.LocalToWorld, rect.Min + rect.Size * from, rect.Size * (to - from),
            new(sprite.UvMin.X + uv.X * from.X, sprite.UvMax.Y - uv.Y * to.Y),
            new(sprite.UvMin.X + uv.X * to.X, sprite.UvMax.Y - uv.Y * from.Y), color);
    }

    /// <summary>Draws a slice that grows clockwise from the top.</summary>
    void DrawPie(DrawList list, Sprite sprite, Rect rect, float amount, uint color)
    {
        const int StepsInCircle = 32;
        int steps = Math.Max(1, (int)MathF.Ceiling(amount * StepsInCircle));
        list.Add(sprite.Texture, Material, steps + 2, steps * 3, out var vertices, out var indices, out int first);
        vertices[0] = PointOf(sprite, rect, new(.5f), color);
        for (int i = 0; i <= steps; i++)
        {
            float angle = amount * i / steps * 2 * MathF.PI;
            var ray = new Vector2(MathF.Sin(angle), MathF.Cos(angle));
            // Extends the ray from the centre to the edge of the rectangle.
            vertices[i + 1] = PointOf(sprite, rect, new Vector2(.5f) + ray * (.5f / Math.Max(MathF.Abs(ray.X), MathF.Abs(ray.Y))), color);
            if (i == steps) break;
            indices[i * 3] = first;
            indices[i * 3 + 1] = first + i + 1;
            indices[i * 3 + 2] = first + i + 2;
        }
    }

    /// <summary>Draws the sprite cut to a disc, with a soft edge.</summary>
    void DrawDisc(DrawList list, Sprite sprite, Rect rect, uint color)
    {
        const int Steps = 40;
        list.Add(sprite.Texture, Material, 1 + Steps * 2, Steps * 9, out var vertices, out var indices, out int first);
        vertices[0] = PointOf(sprite, rect, new(.5f), color);
        for (int i = 0, index = 0; i < Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Steps);
            var ray = new Vector2(sin, cos);
            int inner = first + 1 + i * 2, next = first + 1 + (i + 1) % Steps * 2;
            vertices[1 + i * 2] = PointOf(sprite, rect, new Vector2(.5f) + ray * .49f, color);
            vertices[2 + i * 2] = PointOf(sprite, rect, new Vector2(.5f) + ray * .5f, color: 0);
            foreach (int corner in (ReadOnlySpan<int>)[first, inner, next, inner, inner + 1, next + 1, inner, next + 1, next]) indices[index++] = corner;
        }
    }

    /// <param name="fraction">Fractions of rectangle and sprite, from the lower left corner.</param>
    DrawVertex PointOf(Sprite sprite, Rect rect, Vector2 fraction, uint color) => new(
        Transform.ToWorld(new(rect.Min + rect.Size * fraction, 0)),
        new(sprite.UvMin.X + (sprite.UvMax.X - sprite.UvMin.X) * fraction.X, sprite.UvMax.Y - (sprite.UvMax.Y - sprite.UvMin.Y) * fraction.Y), color);
}
