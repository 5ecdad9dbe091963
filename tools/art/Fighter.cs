using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vell.Art;

/// <summary>Cuts a fighter's drawing into the parts that its rig moves; the whole figure is a picture too.</summary>
static partial class Fighter
{
    /// <summary>Empty pixels around each part, for soft edges when it turns.</summary>
    const int Margin = 3;

    /// <summary>How far parts may reach out of the drawing.</summary>
    const int Overhang = 128;

    /// <param name="name">The figure's picture.</param>
    /// <param name="svg">Its drawing.</param>
    /// <param name="rigText">The rig with its boxes, see <see cref="WithBoxes"/>.</param>
    public static IReadOnlyList<Drawing> Read(string name, string svg, string rigText)
    {
        using var rig = JsonDocument.Parse(rigText);
        var boxes = rig.RootElement.GetProperty("boxes").EnumerateObject().ToDictionary(b => b.Name, b => Rectangle(b.Value));
        CheckSlots(name, rig.RootElement, boxes);

        var document = XDocument.Parse(svg);
        var definitions = Definitions(document.Root!);
        var drawings = new List<Drawing> { Figure(name, svg, rig.RootElement) };
        foreach (var group in document.Root!.Elements().Where(e => e.Name.LocalName == "g"))
        {
            string id = group.Attribute("id")!.Value;
            var box = boxes[id];
            box.Inflate(Margin, Margin);
            drawings.Add(Drawing.Cut($"{name}/parts/{id}", Alone(document.Root!, group, definitions), box));
        }
        return drawings;
    }

    static Drawing Figure(string name, string svg, JsonElement rig)
    {
        var size = Drawing.SizeOf(svg);
        var origin = rig.GetProperty("origin");
        var pivot = new SKPoint(origin[0].GetSingle() / size.Width, 1 - origin[1].GetSingle() / size.Height);
        if (!rig.TryGetProperty("portrait", out var portrait)) return Drawing.Whole(name, svg, pivot: pivot);
        float side = portrait[2].GetSingle();
        var face = SKRect.Create(portrait[0].GetSingle() - side / 2, portrait[1].GetSingle() - side / 2, side, side);
        face.Intersect(SKRect.Create(size));
        return Drawing.Whole(name, svg, pivot: pivot, views: [($"{name}/portrait", face)]);
    }

    static void CheckSlots(string name, JsonElement rig, Dictionary<string, SKRect> boxes)
    {
        var bones = rig.GetProperty("bones").EnumerateArray().Select(b => b.GetProperty("name").GetString()).ToHashSet();
        foreach (var slot in rig.GetProperty("slots").EnumerateArray())
        {
            string bone = slot.GetProperty("bone").GetString()!, attachment = slot.GetProperty("attachment").GetString()!;
            if (!bones.Contains(bone)) throw new InvalidDataException($"{name}: a slot hangs on the missing bone '{bone}'");
            if (attachment != "" && !boxes.ContainsKey(attachment)) throw new InvalidDataException($"{name}: a slot shows the missing part '{attachment}'");
        }
    }

    /// <summary>One group as a drawing of its own, with nothing but the definitions that it uses.</summary>
    static string Alone(XElement root, XElement group, Dictionary<string, XElement> definitions)
    {
        var part = new XElement(group);
        part.Attribute("display")?.Remove();
        var used = new HashSet<string>();
        Collect(group, definitions, used);
        XNamespace svg = root.Name.Namespace;
        return new XElement(root.Name, root.Attributes(),
            new XElement(svg + "defs", used.Select(id => new XElement(definitions[id]))), part).ToString(SaveOptions.DisableFormatting);
    }

    static void Collect(XElement element, Dictionary<string, XElement> definitions, HashSet<string> used)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
            foreach (Match match in Reference().Matches(attribute.Value))
                if (definitions.TryGetValue(match.Groups[1].Value, out var definition) && used.Add(match.Groups[1].Value))
                    Collect(definition, definitions, used);
    }

    static Dictionary<string, XElement> Definitions(XElement root) => root.Elements().Where(e => e.Name.LocalName == "defs")
        .Elements().ToDictionary(e => e.Attribute("id")!.Value);

    static SKRect Rectangle(JsonElement box) =>
        SKRect.Create(box[0].GetSingle(), box[1].GetSingle(), box[2].GetSingle(), box[3].GetSingle());

    /// <summary>The rig with the place of each part in the drawing, which the game needs to put them together.</summary>
    public static string WithBoxes(string svg, string rig)
    {
        var document = XDocument.Parse(svg);
        var definitions = Definitions(document.Root!);
        var parts = document.Root!.Elements().Where(e => e.Name.LocalName == "g").ToArray();
        var places = new SKRectI[parts.Length];
        Parallel.For(0, parts.Length, i => places[i] = Measure(Alone(document.Root!, parts[i], definitions)));

        var whole = JsonNode.Parse(rig)!;
        whole["boxes"] = new JsonObject(parts.Zip(places, (part, place) => KeyValuePair.Create(part.Attribute("id")!.Value,
            (JsonNode?)new JsonArray(place.Left, place.Top, place.Width, place.Height))));
        return whole.ToJsonString();
    }

    /// <summary>The pixels that a drawing covers.</summary>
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
