namespace Vell.Art;

/// <summary>A texture in the making: drawings and where their upper left corners lie, at full scale.</summary>
sealed record Page(string File, int Width, int Height, IReadOnlyList<(Drawing Drawing, int X, int Y)> Places)
{
    const int MaxSide = 2048;

    /// <summary>From this area on a drawing is a texture of its own, so that showing it loads nothing else.</summary>
    const int LargeArea = 200_000;

    /// <summary>Pixels around each drawing that repeat its edge; half of it at half scale.</summary>
    public const int Bleed = 4;

    /// <param name="group">The folder of small drawings, which share textures.</param>
    /// <param name="drawings">What has to be placed.</param>
    /// <param name="ending">The kind of file that holds the textures, such as ".png".</param>
    public static IEnumerable<Page> Arrange(string group, IReadOnlyList<Drawing> drawings, string ending)
    {
        foreach (var drawing in drawings.Where(IsLarge))
            yield return new(drawing.Name + ending, (int)MathF.Ceiling(drawing.Width), (int)MathF.Ceiling(drawing.Height), [(drawing, 0, 0)]);

        var rest = drawings.Where(d => !IsLarge(d)).OrderByDescending(d => d.Height).ThenBy(d => d.Name, StringComparer.Ordinal).ToList();
        for (int number = 1; rest.Count > 0; number++)
        {
            var page = Smallest($"{group}/atlas{(number == 1 ? "" : number)}{ending}", rest);
            var placed = page.Places.Select(place => place.Drawing).ToHashSet();
            rest.RemoveAll(placed.Contains);
            yield return page;
        }
    }

    /// <summary>The same page with half as many pixels each way.</summary>
    public string HalfFile => Path.ChangeExtension(File, ".half" + Path.GetExtension(File));

    static bool IsLarge(Drawing drawing) => drawing.Width * drawing.Height >= LargeArea;

    /// <summary>Tries several widths and keeps the page that holds most in the least area.</summary>
    static Page Smallest(string file, List<Drawing> drawings)
    {
        int widest = drawings.Max(CellWidth);
        Page? best = null;
        for (int width = Math.Max(256, (widest + 63) / 64 * 64); width <= MaxSide; width += 64)
        {
            var page = Fill(file, drawings, width);
            if (best == null || page.Places.Count > best.Places.Count
                || page.Places.Count == best.Places.Count && Cost(page) < Cost(best)) best = page;
        }
        return best!;

        // Nearly square pages win over long strips of the same area.
        static long Cost(Page page) => (long)page.Width * page.Height + Math.Abs(page.Width - page.Height) * 16;
    }

    static Page Fill(string file, List<Drawing> drawings, int width)
    {
        var skyline = new SkylinePacker(width);
        var places = new List<(Drawing, int, int)>();
        foreach (var drawing in drawings)
            if (skyline.Place(CellWidth(drawing), CellHeight(drawing), MaxSide) is { } at)
                places.Add((drawing, at.X + Bleed, at.Y + Bleed));
        return new(file, width, skyline.Height, places);
    }

    // Cells are multiples of four, so that corners stay on whole pixels in smaller copies of the page.
    static int CellWidth(Drawing drawing) => Cell(drawing.Width);
    static int CellHeight(Drawing drawing) => Cell(drawing.Height);
    static int Cell(float size) => ((int)MathF.Ceiling(size) + 2 * Bleed + 3) / 4 * 4;
}
