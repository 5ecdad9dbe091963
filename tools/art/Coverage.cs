using SkiaSharp;
using Rect = Vell.Engine.Rect;

namespace Vell.Art;

/// <summary>Finds the parts of a large picture that aren't empty, by the cells of a grid.</summary>
sealed class Coverage
{
    /// <summary>The number of cells in a row and in a column.</summary>
    const int GridSize = 16;

    readonly bool[,] isCovered = new bool[GridSize, GridSize];

    public unsafe Coverage(Drawing drawing, SKPicture picture)
    {
        using var bitmap = PagePainter.Paint(drawing, picture);
        var pixels = new ReadOnlySpan<uint>((void*)bitmap.GetPixels(), bitmap.Width * bitmap.Height);
        IsOpaque = AreOpaque(pixels);
        for (int row = 0; row < GridSize; row++)
            for (int column = 0; column < GridSize; column++)
                isCovered[column, row] = HasVisiblePixel(pixels, bitmap.Width, GetPixelsAround(column, bitmap.Width), GetPixelsAround(row, bitmap.Height));
    }

    public bool IsOpaque { get; }

    /// <summary>Whether no cell is empty.</summary>
    public bool IsComplete => !isCovered.Cast<bool>().Contains(false);

    /// <summary>Returns rectangles that don't overlap and together contain all cells that aren't empty, as fractions from the lower left corner.</summary>
    public List<Rect> Areas()
    {
        var areas = new List<(int Left, int Right, int Top, int Bottom)>();
        for (int row = 0; row < GridSize; row++)
            for (int left = 0; left < GridSize; left++)
            {
                if (!isCovered[left, row]) continue;
                int right = left + 1;
                while (right < GridSize && isCovered[right, row]) right++;
                // Extends the rectangle that ends just above, if it covers the same columns.
                int above = areas.FindIndex(area => (area.Left, area.Right, area.Bottom) == (left, right, row));
                if (above >= 0) areas[above] = areas[above] with { Bottom = row + 1 };
                else areas.Add((left, right, row, row + 1));
                left = right;
            }
        const float CellSize = 1f / GridSize;
        return [.. areas.Select(area => new Rect(
            area.Left * CellSize, 1 - area.Bottom * CellSize, (area.Right - area.Left) * CellSize, (area.Bottom - area.Top) * CellSize))];
    }

    static bool AreOpaque(ReadOnlySpan<uint> pixels)
    {
        // The alpha of a pixel is in its highest byte.
        foreach (uint pixel in pixels)
            if (pixel >> 24 != 255) return false;
        return true;
    }

    static bool HasVisiblePixel(ReadOnlySpan<uint> pixels, int width, Range columns, Range rows)
    {
        for (int y = rows.Start.Value; y < rows.End.Value; y++)
            if (pixels.Slice(y * width, width)[columns].ContainsAnyExcept(0u)) return true;
        return false;
    }

    /// <summary>Returns the pixels of a cell and a few around it, because filtering and mipmaps spread a pixel's colour to its neighbours.</summary>
    static Range GetPixelsAround(int cell, int size)
    {
        const int Spread = 4;
        return Math.Max(cell * size / GridSize - Spread, 0)..Math.Min((cell + 1) * size / GridSize + Spread + 1, size);
    }
}
