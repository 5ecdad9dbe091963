/*
 * Paints a drawing once, in the constructor, and marks the grid cells in or near which a pixel
 * isn't fully transparent. Everything else reads only these marks and IsOpaque, so the bitmap can
 * go. Cells are indexed by column, then row, with row 0 at the top, and Areas flips them to count
 * from the bottom.
 */
using SkiaSharp;
using Rect = Vell.Engine.Rect;

namespace Vell.Art;

/// <summary>Where a large picture holds anything, in cells of a grid.</summary>
sealed class Ink
{
    const int Cells = 16;

    readonly bool[,] isInked = new bool[Cells, Cells];

    public unsafe Ink(Drawing drawing, SKPicture picture)
    {
        using var bitmap = PagePainter.Paint(drawing, picture);
        var pixels = new ReadOnlySpan<uint>((void*)bitmap.GetPixels(), bitmap.Width * bitmap.Height);
        IsOpaque = true;
        for (int y = 0; y < bitmap.Height; y++)
            for (int x = 0; x < bitmap.Width; x++)
            {
                uint alpha = pixels[y * bitmap.Width + x] >> 24;
                IsOpaque &= alpha == 255;
                if (alpha > 0) Mark(x, y, bitmap.Width, bitmap.Height);
            }
    }

    public bool IsOpaque { get; }
    public bool IsEverywhere => !isInked.Cast<bool>().Contains(false);

    /// <summary>Rectangles over all inked cells, as fractions from the lower left corner; none overlap.</summary>
    public List<Rect> Areas()
    {
        var areas = new List<(int Left, int Right, int Top, int Bottom)>();
        for (int row = 0; row < Cells; row++)
            for (int left = 0; left < Cells; left++)
            {
                if (!isInked[left, row]) continue;
                int right = left + 1;
                while (right < Cells && isInked[right, row]) right++;
                // Extends a rectangle that ends just above with the same columns. With columns 2
                // to 4 inked in rows 3 and 4, (2, 5, 3, 4) becomes (2, 5, 3, 5), as right and
                // bottom are exclusive.
                int above = areas.FindIndex(area => (area.Left, area.Right, area.Bottom) == (left, right, row));
                if (above >= 0) areas[above] = areas[above] with { Bottom = row + 1 };
                else areas.Add((left, right, row, row + 1));
                // The cell at right is empty or outside the grid, so the loop may step over it.
                left = right;
            }
        const float Cell = 1f / Cells;
        return [.. areas.Select(a => new Rect(a.Left * Cell, 1 - a.Bottom * Cell, (a.Right - a.Left) * Cell, (a.Bottom - a.Top) * Cell))];
    }

    /// <summary>Smoothing and smaller copies spread a pixel's colour to its neighbours.</summary>
    void Mark(int x, int y, int width, int height)
    {
        const int Spread = 4;
        // At a width of 800, a cell has 50 pixels, so pixel 98 reaches from 94 to 102 and marks
        // columns 1 and 2. Clamping keeps pixels near the edges inside the grid.
        int right = Cell(x + Spread, width), bottom = Cell(y + Spread, height);
        for (int column = Cell(x - Spread, width); column <= right; column++)
            for (int row = Cell(y - Spread, height); row <= bottom; row++) isInked[column, row] = true;

        static int Cell(int pixel, int size) => Math.Clamp(pixel * Cells / size, 0, Cells - 1);
    }
}
