using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vell.Art;

/// <summary>The named top-level groups of a drawing, from back to front, which can be cut out as separate drawings.</summary>
sealed partial class NamedGroups
{
    /// <summary>The number of empty pixels around each group, for smooth edges when it is rotated.</summary>
    const int Margin = 3;

    /// <summary>How far groups may extend beyond the drawing, in pixels.</summary>
    const int Overhang = 128;

    readonly XElement root;

    /// <summary>Gradients and other elements to which the groups refer.</summary>
    readonly Dictionary<string, XElement> definitionsById;
    readonly List<XElement> groups;

    public NamedGroups(string svg)
    {
        root = XDocument.Parse(svg).Root!;
        definitionsById = GetById(root.Elements().Where(element => element.Name.LocalName == "defs").Elements());
        groups = [.. GetById(root.Elements().Where(element => element.Name.LocalName == "g")).Values];
    }

    /// <summary>Returns the elements that have an id.</summary>
    static Dictionary<string, XElement> GetById(IEnumerable<XElement> elements)
    {
        var elementsById = new Dictionary<string, XElement>();
        foreach (var element in elements.Where(element => element.Attribute("id") != null))
            if (!elementsById.TryAdd(NameOf(element), element)) throw new InvalidDataException($"the id '{NameOf(element)}' appears twice in the drawing");
        return elementsById;
    }

    public IEnumerable<string> Names => groups.Select(NameOf);

    /// <summary>Returns the bounds of each group in the drawing, in pixels.</summary>
    public Dictionary<string, SKRectI> Boxes()
    {
        var boxes = new SKRectI[groups.Count];
        Parallel.For(0, groups.Count, i => boxes[i] = Measure(Isolate(groups[i])));
        return Names.Zip(boxes).ToDictionary();
    }

    /// <summary>Returns a picture of each group, no larger than necessary. With their pivots at the same point, they look like the whole drawing.</summary>
    /// <param name="folder">The beginning of the pictures' names, which the name of the group follows.</param>
    /// <param name="boxes">See <see cref="Boxes"/>.</param>
    public IEnumerable<Drawing> Cut(string folder, IReadOnlyDictionary<string, SKRectI> boxes) => groups.Select(group =>
    {
        var box = (SKRect)boxes[NameOf(group)];
        box.Inflate(Margin, Margin);
        return Drawing.Cut(folder + NameOf(group), Isolate(group), box);
    });

    static string NameOf(XElement group) => group.Attribute("id")!.Value;

    /// <summary>Returns a drawing of one group, with only the definitions that it uses.</summary>
    string Isolate(XElement group)
    {
        // Alternative parts, such as closed eyes, are hidden in the whole drawing.
        var copy = new XElement(group);
        copy.Attribute("display")?.Remove();
        var usedIds = new HashSet<string>();
        CollectDefinitions(group, usedIds);
        return new XElement(root.Name, root.Attributes(),
            new XElement(root.Name.Namespace + "defs", usedIds.Select(id => new XElement(definitionsById[id]))), copy).ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>Adds the definitions to which the element refers, and those to which they refer.</summary>
    void CollectDefinitions(XElement element, HashSet<string> usedIds)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
            foreach (Match match in UrlReference().Matches(attribute.Value))
                if (definitionsById.TryGetValue(match.Groups[1].Value, out var definition) && usedIds.Add(match.Groups[1].Value))
                    CollectDefinitions(definition, usedIds);
    }

    /// <summary>Draws the picture and returns the bounds of its pixels that aren't empty.</summary>
    static SKRectI Measure(string svg)
    {
        var size = Drawing.SizeOf(svg);
        using var drawing = Drawing.Whole(name: "", svg).Load();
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
    private static partial Regex UrlReference();
}
