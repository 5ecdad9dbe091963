namespace Vell.Art;

/// <summary>The layout of a texture: its drawings with the positions of their upper left corners, at full scale.</summary>
sealed record Page(string File, int Width, int Height, IReadOnlyList<(Drawing Drawing, int X, int Y)> Places)
{
    /// <summary>For textures with several drawings: the smallest width, the largest width and height, and the step between the widths that are tried.</summary>
    const int MinWidth = 256, MaxSide = 2048, WidthStep = 64;

    /// <summary>Drawings with at least this many pixels get their own texture, so that showing them loads nothing else.</summary>
    const int LargeArea = 200_000;

    /// <summary>The number of pixels around each drawing that repeat its edge. Half as many at half scale.</summary>
    public const int Bleed = 4;

    /// <param name="group">The name of the group, after which the textures shared by small drawings are named.</param>
    /// <param name="drawings">The drawings to place.</param>
    /// <param name="extension">The file extension of the textures, such as ".png".</param>
    public static IEnumerable<Page> Arrange(string group, IReadOnlyList<Drawing> drawings, string extension)
    {
        foreach (var drawing in drawings.Where(IsLarge))
            yield return new(drawing.Name + extension, (int)MathF.Ceiling(drawing.Width), (int)MathF.Ceiling(drawing.Height), [(drawing, 0, 0)]);

        var remaining = drawings.Where(drawing => !IsLarge(drawing)).OrderByDescending(drawing => drawing.Height).ThenBy(drawing => drawing.Name, StringComparer.Ordinal).ToList();
        for (int number = 1; remaining.Count > 0; number++)
        {
            var page = FindBestLayout($"{group}/atlas{(number == 1 ? "" : number)}{extension}", remaining);
            var placedDrawings = page.Places.Select(place => place.Drawing).ToHashSet();
            remaining.RemoveAll(placedDrawings.Contains);
            yield return page;
        }
    }

    /// <summary>The file with the same page at half the width and height.</summary>
    public string HalfFile => Path.ChangeExtension(File, ".half" + Path.GetExtension(File));

    static bool IsLarge(Drawing drawing) => drawing.Width * drawing.Height >= LargeArea;

    /// <summary>Tries several widths and returns the page with the most drawings, or the smallest one of several such pages.</summary>
    static Page FindBestLayout(string file, List<Drawing> drawings)
    {
        int largestCellWidth = drawings.Max(GetCellWidth);
        Page? best = null;
        for (int width = Math.Max(MinWidth, (largestCellWidth + WidthStep - 1) / WidthStep * WidthStep); width <= MaxSide; width += WidthStep)
        {
            var page = PlaceDrawings(file, drawings, width);
            if (best == null || page.Places.Count > best.Places.Count
                || page.Places.Count == best.Places.Count && Cost(page) < Cost(best)) best = page;
        }
        return best!;

        // Prefers nearly square pages to long strips of the same area.
        static long Cost(Page page) => (long)page.Width * page.Height + Math.Abs(page.Width - page.Height) * 16;
    }

    /// <summary>Places the drawings on a page of the given width. Leaves out those that no longer fit.</summary>
    static Page PlaceDrawings(string file, List<Drawing> drawings, int width)
    {
        var skyline = new SkylinePacker(width);
        var places = new List<(Drawing, int, int)>();
        foreach (var drawing in drawings)
            if (skyline.Place(GetCellWidth(drawing), GetCellHeight(drawing), MaxSide) is { } position)
                places.Add((drawing, position.X + Bleed, position.Y + Bleed));
        return new(file, width, skyline.Height, places);
    }

    // Cell sizes are multiples of four, so that corners stay on whole pixels when the page is scaled down.
    static int GetCellWidth(Drawing drawing) => GetCellSize(drawing.Width);
    static int GetCellHeight(Drawing drawing) => GetCellSize(drawing.Height);
    static int GetCellSize(float size) => ((int)MathF.Ceiling(size) + 2 * Bleed + 3) / 4 * 4;
}
