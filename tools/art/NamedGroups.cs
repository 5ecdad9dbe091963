using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vell.Art;

/// <summary>The top-level groups of a drawing that have a name, from back to front, each as a drawing of its own.</summary>
sealed partial class NamedGroups
{
    /// <summary>Empty pixels around each group, for soft edges when it turns.</summary>
    const int Margin = 3;

    /// <summary>How far groups may reach out of the drawing.</summary>
    const int Overhang = 128;

    readonly XElement root;
    readonly Dictionary<string, XElement> definitions;
    readonly List<XElement> groups;

    public NamedGroups(string svg)
    {
        root = XDocument.Parse(svg).Root!;
        definitions = root.Elements().Where(e => e.Name.LocalName == "defs").Elements().ToDictionary(e => e.Attribute("id")!.Value);
        groups = [.. root.Elements().Where(e => e.Name.LocalName == "g" && e.Attribute("id") != null)];
    }

    public IEnumerable<string> Names => groups.Select(NameOf);

    /// <summary>The pixels that each group covers in the drawing.</summary>
    public Dictionary<string, SKRectI> Boxes()
    {
        var boxes = new SKRectI[groups.Count];
        Parallel.For(0, groups.Count, i => boxes[i] = Measure(Isolate(groups[i])));
        return Names.Zip(boxes).ToDictionary();
    }

    /// <summary>Pictures of the groups, each no larger than it must be. Where their pivots meet, they lie as they were drawn.</summary>
    /// <param name="folder">The group's name follows it.</param>
    /// <param name="boxes">See <see cref="Boxes"/>.</param>
    public IEnumerable<Drawing> Cut(string folder, IReadOnlyDictionary<string, SKRectI> boxes) => groups.Select(group =>
    {
        var box = (SKRect)boxes[NameOf(group)];
        box.Inflate(Margin, Margin);
        return Drawing.Cut(folder + NameOf(group), Isolate(group), box);
    });

    static string NameOf(XElement group) => group.Attribute("id")!.Value;

    /// <summary>One group with nothing but the definitions that it uses.</summary>
    string Isolate(XElement group)
    {
        var alone = new XElement(group);
        alone.Attribute("display")?.Remove();
        var used = new HashSet<string>();
        Collect(group, used);
        return new XElement(root.Name, root.Attributes(),
            new XElement(root.Name.Namespace + "defs", used.Select(id => new XElement(definitions[id]))), alone).ToString(SaveOptions.DisableFormatting);
    }

    void Collect(XElement element, HashSet<string> used)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
            foreach (Match match in Reference().Matches(attribute.Value))
                if (definitions.TryGetValue(match.Groups[1].Value, out var definition) && used.Add(match.Groups[1].Value))
                    Collect(definition, used);
    }

    static SKRectI Measure(string svg)
    {
        var size = Drawing.SizeOf(svg);
        using var drawing = Drawing.Whole("", svg).Load();
        using var bitmap = new SKBitmap((int)size.Width + 2 * Overhang, (int)size.Height + 2 * Overhang, SKColorType.Alpha8, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap)) canvas.DrawPicture(drawing.Picture, Overhang, Overhang);

        var area = SKRectI.Empty;
        var pixels = bitmap.GetPixelSpan();
        for (int y = 0; y < bitmap.Height; y++)
        {
            var row = pixels.Slice(y * bitmap.RowBytes, bitmap.Width);
            int left = row.IndexOfAnyExcept((byte)0);
            if (left < 0) continue;
            var covered = new SKRectI(left, y, row.LastIndexOfAnyExcept((byte)0) + 1, y + 1);
            area = area.IsEmpty ? covered : SKRectI.Union(area, covered);
        }
        area.Offset(-Overhang, -Overhang);
        return area;
    }

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex Reference();
}
