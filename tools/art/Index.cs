using System.Text;

namespace Vell.Art;

/// <summary>
/// The list of all sprites, one line each, fields parted by tabs. A line "page" (name, width, height) precedes the sprites on it:
/// name; left, top, width, height on the page; pivot; nine-slice insets; pixels for an art unit.
/// The engine's sprite library reads it.
/// </summary>
static class Index
{
    public const string FileName = "index.txt";

    public static string Lines(IEnumerable<Page> pages)
    {
        var text = new StringBuilder();
        foreach (var page in pages)
        {
            Line(text, "page", page.Name, [page.Width, page.Height]);
            foreach (var (drawing, x, y) in page.Places)
            {
                Line(text, "sprite", drawing.Name, [x, y, drawing.Width, drawing.Height, drawing.Pivot.X, drawing.Pivot.Y, .. drawing.Border, drawing.Detail]);
                foreach (var (name, area) in drawing.Views)
                    Line(text, "sprite", name, [x + area.Left, y + area.Top, area.Width, area.Height, .5f, .5f, 0, 0, 0, 0, drawing.Detail]);
            }
        }
        return text.ToString();
    }

    static void Line(StringBuilder text, string kind, string name, ReadOnlySpan<float> values)
    {
        text.Append(kind).Append('\t').Append(name);
        foreach (float value in values) text.Append('\t').Append(Numbers.Write(value));
        text.Append('\n');
    }
}
