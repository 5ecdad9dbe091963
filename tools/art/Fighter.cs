using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Vell.Art;

/// <summary>Cuts a fighter's drawing into the parts that its rig moves; the whole figure is a picture too.</summary>
static partial class Fighter
{
    /// <summary>Empty pixels around each part, for soft edges when it turns.</summary>
    const int Margin = 2;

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
            if (!boxes.Remove(id, out var box)) throw new InvalidDataException($"{name}: the rig has no box for '{id}'");
            box.Inflate(Margin, Margin);
            drawings.Add(Drawing.Cut($"{name}/parts/{id}", Alone(document.Root!, group, definitions), box));
        }
        if (boxes.Count > 0) throw new InvalidDataException($"{name}: the drawing has no '{boxes.Keys.First()}'");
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

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex Reference();
}
