using SkiaSharp;
using Rect = Vell.Engine.Rect;

namespace Vell.Art;

/// <summary>Finds the parts of a large picture that aren't empty, in cells of a grid.</summary>
sealed class Coverage
{
    const int Cells = 16;

    readonly bool[,] isInked = new bool[Cells, Cells];

    public unsafe Coverage(Drawing drawing, SKPicture picture)
    {
        using var bitmap = PagePainter.Paint(drawing, picture);
        var pixels = new ReadOnlySpan<uint>((void*)bitmap.GetPixels(), bitmap.Width * bitmap.Height);
        IsOpaque = AreOpaque(pixels);
        for (int row = 0; row < Cells; row++)
            for (int column = 0; column < Cells; column++)
                isInked[column, row] = HasInk(pixels, bitmap.Width, Around(column, bitmap.Width), Around(row, bitmap.Height));
    }

    public bool IsOpaque { get; }
    public bool IsEverywhere => !isInked.Cast<bool>().Contains(false);

    /// <summary>Returns rectangles that cover all cells with ink and don't overlap, as fractions from the lower left corner.</summary>
    public List<Rect> Areas()
    {
        var areas = new List<(int Left, int Right, int Top, int Bottom)>();
        for (int row = 0; row < Cells; row++)
            for (int left = 0; left < Cells; left++)
            {
                if (!isInked[left, row]) continue;
                int right = left + 1;
                while (right < Cells && isInked[right, row]) right++;
                int above = areas.FindIndex(area => (area.Left, area.Right, area.Bottom) == (left, right, row));
                if (above >= 0) areas[above] = areas[above] with { Bottom = row + 1 };
                else areas.Add((left, right, row, row + 1));
                left = right;
            }
        const float Cell = 1f / Cells;
        return [.. areas.Select(a => new Rect(a.Left * Cell, 1 - a.Bottom * Cell, (a.Right - a.Left) * Cell, (a.Bottom - a.Top) * Cell))];
    }

    static bool AreOpaque(ReadOnlySpan<uint> pixels)
    {
        foreach (uint pixel in pixels)
            if (pixel >> 24 != 255) return false;
        return true;
    }

    static bool HasInk(ReadOnlySpan<uint> pixels, int width, Range columns, Range rows)
    {
        for (int y = rows.Start.Value; y < rows.End.Value; y++)
            if (pixels.Slice(y * width, width)[columns].ContainsAnyExcept(0u)) return true;
        return false;
    }

    /// <summary>Returns the pixels of a cell and a few around it, because filtering and mipmaps spread a pixel's colour to its neighbours.</summary>
    static Range Around(int cell, int size)
    {
        const int Spread = 4;
        return Math.Max(cell * size / Cells - Spread, 0)..Math.Min((cell + 1) * size / Cells + Spread + 1, size);
    }
}
