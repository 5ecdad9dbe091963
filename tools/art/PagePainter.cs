using SkiaSharp;

namespace Vell.Art;

/// <summary>Renders a page at full or reduced scale and writes it to a file.</summary>
static class PagePainter
{
    /// <param name="divisor">1 for full scale, 2 for half the width and height.</param>
    public static void Write(Page page, IReadOnlyDictionary<Drawing, SKPicture> pictures, int divisor, string path)
    {
        using var bitmap = new SKBitmap(DivideRoundingUp(page.Width, divisor), DivideRoundingUp(page.Height, divisor), SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
            foreach (var (drawing, x, y) in page.Places) Draw(canvas, drawing, pictures[drawing], x / divisor, y / divisor, divisor);

        // A drawing that is alone fills the whole page.
        if (page.Places.Count > 1)
            foreach (var (drawing, x, y) in page.Places) ExtendEdges(bitmap, GetAreaOnPage(drawing, x, y, divisor), Page.Bleed / divisor);

        Files.WriteAtomically(path, file =>
        {
            using var pixels = bitmap.PeekPixels();
            if (path.EndsWith(".webp")) pixels.Encode(file, new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality: 92));
            else pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, zLibLevel: 6));
        });
    }

    /// <summary>Renders a single drawing at full scale.</summary>
    public static SKBitmap Paint(Drawing drawing, SKPicture picture)
    {
        var bitmap = new SKBitmap((int)MathF.Ceiling(drawing.Width), (int)MathF.Ceiling(drawing.Height), SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        Draw(canvas, drawing, picture, x: 0, y: 0, divisor: 1);
        return bitmap;
    }

    /// <param name="x">In pixels at full scale, like <paramref name="y"/>.</param>
    static SKRectI GetAreaOnPage(Drawing drawing, int x, int y, int divisor) => SKRectI.Create(x / divisor, y / divisor,
        DivideRoundingUp((int)MathF.Ceiling(drawing.Width), divisor), DivideRoundingUp((int)MathF.Ceiling(drawing.Height), divisor));

    static int DivideRoundingUp(int size, int divisor) => (size + divisor - 1) / divisor;

    /// <param name="x">In pixels of the canvas, already divided, like <paramref name="y"/>.</param>
    static void Draw(SKCanvas canvas, Drawing drawing, SKPicture picture, int x, int y, int divisor)
    {
        var area = GetAreaOnPage(drawing, x * divisor, y * divisor, divisor);
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(x, y);
        // Stretches the drawing to whole pixels, so that an opaque edge doesn't fade in the last row or column.
        canvas.Scale(area.Width / drawing.Width * drawing.PixelsPerUnit, area.Height / drawing.Height * drawing.PixelsPerUnit);
        canvas.Translate(-drawing.Offset.X, -drawing.Offset.Y);
        canvas.DrawPicture(picture);
        canvas.Restore();
    }

    /// <summary>Repeats the outermost pixels outwards, so that filtering at the edge never mixes in a neighbour or empty pixels.</summary>
    static unsafe void ExtendEdges(SKBitmap bitmap, SKRectI area, int bleed)
    {
        int pixelsPerRow = bitmap.RowBytes / sizeof(uint);
        var pixels = new Span<uint>((void*)bitmap.GetPixels(), pixelsPerRow * bitmap.Height);
        for (int y = area.Top; y < area.Bottom; y++)
        {
            var row = pixels.Slice(y * pixelsPerRow, pixelsPerRow);
            row.Slice(area.Left - bleed, bleed).Fill(row[area.Left]);
            row.Slice(area.Right, bleed).Fill(row[area.Right - 1]);
        }
        int left = area.Left - bleed, width = area.Width + 2 * bleed;
        for (int i = 1; i <= bleed; i++)
        {
            pixels.Slice(area.Top * pixelsPerRow + left, width).CopyTo(pixels.Slice((area.Top - i) * pixelsPerRow + left, width));
            pixels.Slice((area.Bottom - 1) * pixelsPerRow + left, width).CopyTo(pixels.Slice((area.Bottom - 1 + i) * pixelsPerRow + left, width));
        }
    }
}
