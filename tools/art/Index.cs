using System.Text;
using SkiaSharp;

namespace Vell.Art;

/// <summary>
/// Writes the index of all sprites, which the engine's sprite library reads. Each line is an entry, with its fields separated by tabs.
/// A "page" (file, width, height) precedes the sprites on it. A "sprite" has these fields:
/// name; left, top, width, height on the page; pivot; nine-slice insets; pixels per art unit.
/// A drawing that is alone on its page, as all large ones are, is followed by "opaque" if it is, or else by an "area" for each part that isn't
/// empty, in fractions from the lower left corner. If no part is empty, there are no areas.
/// </summary>
static class Index
{
    public const string FileName = "index.txt";

    public static string GetLines(IEnumerable<Page> pages, IReadOnlyDictionary<Drawing, SKPicture> pictures)
    {
        var text = new StringBuilder();
        foreach (var page in pages)
        {
            AppendLine(text, "page", page.File, [page.Width, page.Height]);
            foreach (var (drawing, x, y) in page.Places)
            {
                AppendLine(text, "sprite", drawing.Name, [x, y, drawing.Width, drawing.Height, drawing.Pivot.X, drawing.Pivot.Y, .. drawing.Insets, drawing.PixelsPerUnit]);
                if (page.Places.Count == 1) AppendAreas(text, drawing, pictures[drawing]);
                // Sections have their pivot in the centre and no insets.
                foreach (var (name, area) in drawing.Sections)
                    AppendLine(text, "sprite", name, [x + area.Left, y + area.Top, area.Width, area.Height, .5f, .5f, 0, 0, 0, 0, drawing.PixelsPerUnit]);
            }
        }
        return text.ToString();
    }

    static void AppendAreas(StringBuilder text, Drawing drawing, SKPicture picture)
    {
        var coverage = new Coverage(drawing, picture);
        if (coverage.IsOpaque) AppendLine(text, "opaque", drawing.Name, []);
        else if (!coverage.IsComplete)
            foreach (var area in coverage.Areas()) AppendLine(text, "area", drawing.Name, [area.X, area.Y, area.Width, area.Height]);
    }

    static void AppendLine(StringBuilder text, string kind, string name, ReadOnlySpan<float> values)
    {
        text.Append(kind).Append('\t').Append(name);
        foreach (float value in values) text.Append('\t').Append(Numbers.Write(value));
        text.Append('\n');
    }
}
