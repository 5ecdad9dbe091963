using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>The place of a glyph's mask in the atlas, and the offset of its upper left corner from the pen, in pixels with y down.</summary>
readonly record struct GlyphMask(int X, int Y, int Width, int Height, int Left, int Top);

/// <summary>
/// A texture atlas with white masks of glyphs, rendered at the pixel size at which they are shown. The texture grows. When it is full, it
/// is cleared and the glyphs still in use are rendered again. Texture coordinates have to be computed again when <see cref="Generation"/>
/// has changed.
/// </summary>
public sealed class GlyphAtlas
{
    const int Width = 2048;

    /// <summary>The side of the white square in the upper left corner, in pixels.</summary>
    const int WhiteSize = 4;

    /// <summary>Larger glyphs are scaled up from a mask of this size.</summary>
    internal const float MaxPixelSize = 400;

    /// <summary>Masks smaller than this exist in four horizontal positions within a pixel, so that small text is spaced evenly.</summary>
    internal const float MaxPhasedSize = 40;

    readonly Dictionary<ulong, GlyphMask> masks = [];
    readonly int maxHeight;
    SkylinePacker skyline = null!;

    /// <summary>Masks are first rendered into this bitmap. It grows with the largest one.</summary>
    SKBitmap scratch = null!;
    SKCanvas canvas = null!;

    public GlyphAtlas(int height = 2048, int maxHeight = 4096)
    {
        this.maxHeight = maxHeight;
        SetUpScratchBitmap(128, 128);
        Texture = new PixelTexture("Glyphs", Width, height);
        Clear();
    }

    public PixelTexture Texture { get; private set; }

    /// <summary>A number that changes whenever earlier texture coordinates become invalid.</summary>
    public int Generation { get; private set; }

    /// <summary>A point in the texture that is white all around, for drawing lines.</summary>
    internal static Vector2 WhitePixel => new(WhiteSize / 2);

    /// <summary>Removes all masks, because most of what an earlier screen showed isn't needed again. Only allowed between two frames.</summary>
    public void Reset()
    {
        Clear();
        Generation++;
    }

    /// <summary>Rounds a pixel size to one in which masks are rendered. It is close enough to draw them pixel for pixel.</summary>
    internal static float Quantise(float pixelSize)
    {
        if (pixelSize >= MaxPixelSize) return MaxPixelSize;
        // Quarters of a pixel for small text, whole pixels for large text.
        float stepsPerPixel = pixelSize < 64 ? 4 : 1;
        return MathF.Max(MathF.Round(pixelSize * stepsPerPixel) / stepsPerPixel, 1);
    }

    /// <summary>
    /// Returns the mask of the glyph itself. The size must come from <see cref="Quantise"/>. The phase is the horizontal position within a
    /// pixel, in quarters.
    /// </summary>
    internal GlyphMask Find(FontFace face, ushort glyph, float pixelSize, int phase) =>
        Find(face, glyph, pixelSize, phase, outlineQuarters: 0, drop: -1);

    /// <summary>
    /// Returns the mask of the outline and shadow behind a glyph: the glyph grown by <paramref name="outline"/> pixels on each side, and
    /// the same again <paramref name="drop"/> pixels lower. The glyph itself is cut out of it, so that nothing dark shows through fading
    /// text.
    /// </summary>
    internal GlyphMask FindOutlineAndShadow(FontFace face, ushort glyph, float pixelSize, int phase, float outline, int drop) =>
        Find(face, glyph, pixelSize, phase, Math.Clamp((int)(outline * 4 + .5f), 0, 511), Math.Clamp(drop, 0, 200));

    /// <param name="outlineQuarters">The width of the outline in quarters of a pixel.</param>
    /// <param name="drop">How far below the glyph its shadow lies. -1 for the glyph itself, without outline and shadow.</param>
    GlyphMask Find(FontFace face, ushort glyph, float pixelSize, int phase, int outlineQuarters, int drop)
    {
        // Each value has its own bits in the key: 12 for the face, 16 for the glyph, 11 for the size, 9 for the outline, 8 each for the rest.
        ulong key = (ulong)(face.Id & 0xFFFu) << 52 | (ulong)glyph << 36 | (ulong)(uint)(pixelSize * 4) << 25
            | (ulong)(uint)outlineQuarters << 16 | (ulong)(uint)(drop + 1) << 8 | (uint)phase;
        return masks.TryGetValue(key, out var mask) ? mask : Make(key, face, glyph, pixelSize, phase, outlineQuarters / 4f, drop);
    }

    GlyphMask Make(ulong key, FontFace face, ushort glyph, float pixelSize, int phase, float outline, int drop)
    {
        using var path = face.Outline(glyph, pixelSize);
        if (path.IsEmpty) return masks[key] = default;
        path.Transform(SKMatrix.CreateTranslation(phase / 4f, 0));
        var bounds = path.TightBounds;
        // Adds a transparent margin of two pixels, because glyphs that are scaled or lie between whole pixels also sample beyond their edge.
        bounds.Inflate(outline + 2, outline + 2);
        bounds.Bottom += Math.Max(drop, 0);
        var area = SKRectI.Ceiling(bounds, outwards: true);
        Draw(path, area, outline, drop);
        var (x, y) = Place(area.Width, area.Height);
        Copy(x, y, area.Width, area.Height);
        return masks[key] = new(x, y, area.Width, area.Height, area.Left, area.Top);
    }

    void SetUpScratchBitmap(int width, int height)
    {
        canvas?.Dispose();
        scratch?.Dispose();
        scratch = new(width, height, SKColorType.Alpha8, SKAlphaType.Premul);
        canvas = new(scratch);
    }

    void Draw(SKPath path, SKRectI area, float outline, int drop)
    {
        if (area.Width > scratch.Width || area.Height > scratch.Height)
            SetUpScratchBitmap(Math.Max(area.Width, scratch.Width), Math.Max(area.Height, scratch.Height));
        canvas.ResetMatrix();
        canvas.Clear();
        canvas.Translate(-area.Left, -area.Top);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
        if (drop < 0) canvas.DrawPath(path, paint);
        else DrawOutlineAndShadow(canvas, path, paint, outline, drop);
    }

    static void DrawOutlineAndShadow(SKCanvas canvas, SKPath path, SKPaint paint, float outline, int drop)
    {
        if (outline > 0) (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, outline * 2);
        canvas.DrawPath(path, paint);
        canvas.Translate(0, drop);
        canvas.DrawPath(path, paint);
        canvas.Translate(0, -drop);

        // The cut-out is a pixel smaller than the glyph, or a seam would show between them.
        using var shape = path.Simplify() ?? new SKPath(path);
        (paint.Style, paint.BlendMode) = (SKPaintStyle.Fill, SKBlendMode.DstOut);
        canvas.DrawPath(shape, paint);
        (paint.Style, paint.BlendMode, paint.StrokeWidth) = (SKPaintStyle.Stroke, SKBlendMode.SrcOver, 2);
        canvas.DrawPath(shape, paint);
    }

    void Copy(int x, int y, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(Texture.Pixels.AsSpan());
        var source = scratch.GetPixelSpan();
        for (int row = 0; row < height; row++)
        {
            var mask = source.Slice(row * scratch.RowBytes, width);
            var target = pixels.Slice((y + row) * Width + x, width);
            // Premultiplied white has the same value in all four channels.
            for (int i = 0; i < width; i++) target[i] = mask[i] * 0x01010101u;
        }
        Texture.MarkChanged(y, y + height);
    }

    (int X, int Y) Place(int width, int height)
    {
        while (true)
        {
            if (skyline.Place(width, height, Texture.Height) is { } position) return position;
            if (Texture.Height * 2 <= maxHeight) Replace(Texture.Height * 2, keep: true);
            else Replace(Texture.Height, keep: false);
        }
    }

    /// <summary>Creates a new texture. The old one can't be reused, because what was drawn earlier in this frame still refers to it.</summary>
    void Replace(int height, bool keep)
    {
        var oldTexture = Texture;
        Texture = new("Glyphs", Width, height);
        Generation++;
        if (keep) oldTexture.Pixels.CopyTo(Texture.Pixels, 0);
        else Clear();
    }

    void Clear()
    {
        masks.Clear();
        skyline = new(Width);
        // The first rectangle is placed in the corner.
        skyline.Place(WhiteSize, WhiteSize, Texture.Height);
        var pixels = MemoryMarshal.Cast<byte, uint>(Texture.Pixels.AsSpan());
        pixels.Clear();
        for (int y = 0; y < WhiteSize; y++) pixels.Slice(y * Width, WhiteSize).Fill(uint.MaxValue);
    }
}
