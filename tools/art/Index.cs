using System.Text;
using SkiaSharp;

namespace Vell.Art;

/// <summary>
/// Writes the index of all sprites, which the engine's sprite library reads. Each line is an entry, with its fields separated by tabs.
/// A "page" (file, width, height) precedes the sprites on it. A "sprite" has these fields:
/// name; left, top, width, height on the page; pivot; nine-slice insets; pixels per art unit.
/// Large pictures are followed by "opaque", or by an "area" for each part that isn't empty, in fractions from the lower left corner.
/// </summary>
static class Index
{
    public const string FileName = "index.txt";

    public static string Lines(IEnumerable<Page> pages, IReadOnlyDictionary<Drawing, SKPicture> pictures)
    {
        var text = new StringBuilder();
        foreach (var page in pages)
        {
            Line(text, "page", page.File, [page.Width, page.Height]);
            foreach (var (drawing, x, y) in page.Places)
            {
                Line(text, "sprite", drawing.Name, [x, y, drawing.Width, drawing.Height, drawing.Pivot.X, drawing.Pivot.Y, .. drawing.Border, drawing.Detail]);
                if (page.Places.Count == 1) AppendAreas(text, drawing, pictures[drawing]);
                foreach (var (name, area) in drawing.Views)
                    Line(text, "sprite", name, [x + area.Left, y + area.Top, area.Width, area.Height, .5f, .5f, 0, 0, 0, 0, drawing.Detail]);
            }
        }
        return text.ToString();
    }

    static void AppendAreas(StringBuilder text, Drawing drawing, SKPicture picture)
    {
        var ink = new Coverage(drawing, picture);
        if (ink.IsOpaque) Line(text, "opaque", drawing.Name, []);
        else if (!ink.IsEverywhere)
            foreach (var area in ink.Areas()) Line(text, "area", drawing.Name, [area.X, area.Y, area.Width, area.Height]);
    }

    static void Line(StringBuilder text, string kind, string name, ReadOnlySpan<float> values)
    {
        text.Append(kind).Append('\t').Append(name);
        foreach (float value in values) text.Append('\t').Append(Numbers.Write(value));
        text.Append('\n');
    }
}
