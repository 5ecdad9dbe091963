using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml.Linq;
using SkiaSharp;

namespace Vell.Art;

/// <summary>Cuts a fighter's drawing into the parts that its rig moves. The whole figure becomes a picture, too.</summary>
static class Fighter
{
    /// <summary>The version of the packing of fighters. Raise it after a change that affects the pictures of fighters but no others.</summary>
    public const string PackingVersion = "1";

    /// <summary>Returns the whole figure, its parts and its portrait with happy eyes.</summary>
    /// <param name="name">The name of the picture of the whole figure.</param>
    /// <param name="svg">The drawing of the figure.</param>
    /// <param name="rigText">The rig with its boxes, see <see cref="WithBoxes"/>.</param>
    public static IReadOnlyList<Drawing> Read(string name, string svg, string rigText)
    {
        using var rig = JsonDocument.Parse(rigText);
        var boxes = rig.RootElement.GetProperty("boxes").EnumerateObject().ToDictionary(box => box.Name, box => Rectangle(box.Value));
        CheckRig(Path.GetFileName(name) + ".json", rig.RootElement, boxes);
        List<Drawing> drawings = [WholeFigure(name, svg, rig.RootElement), .. new NamedGroups(svg).Cut($"{name}/parts/", boxes)];
        if (FaceArea(svg, rig.RootElement) is { } face) drawings.Add(Drawing.Cut($"{name}/portrait_happy", WithHappyEyes(svg), face));
        return drawings;
    }

    static Drawing WholeFigure(string name, string svg, JsonElement rig)
    {
        var size = Drawing.SizeOf(svg);
        var origin = rig.GetProperty("origin");
        var pivot = new SKPoint(origin[0].GetSingle() / size.Width, 1 - origin[1].GetSingle() / size.Height);
        return Drawing.Whole(name, svg, pivot: pivot, sections: FaceArea(svg, rig) is { } face ? [($"{name}/portrait", face)] : []);
    }

    /// <summary>Returns the square around the face within the drawing, from its centre and side in the rig. Null if the rig has none.</summary>
    static SKRect? FaceArea(string svg, JsonElement rig)
    {
        if (!rig.TryGetProperty("portrait", out var portrait)) return null;
        float side = portrait[2].GetSingle();
        var face = SKRect.Create(portrait[0].GetSingle() - side / 2, portrait[1].GetSingle() - side / 2, side, side);
        face.Intersect(SKRect.Create(Drawing.SizeOf(svg)));
        return face;
    }

    /// <summary>Returns the drawing with happy eyes. The brows are hidden, because they would frown over them.</summary>
    static string WithHappyEyes(string svg)
    {
        var drawing = XDocument.Parse(svg);
        foreach (var group in drawing.Root!.Elements())
            if (group.Attribute("id")?.Value is "eyes" or "brow") group.SetAttributeValue("display", "none");
            else if (group.Attribute("id")?.Value == "eyes_happy") group.SetAttributeValue("display", null);
        return drawing.Root.ToString(SaveOptions.DisableFormatting);
    }

    /// <param name="file">The name of the rig's file, for errors.</param>
    static void CheckRig(string file, JsonElement rig, Dictionary<string, SKRectI> boxes)
    {
        foreach (string field in new[] { "size", "origin", "bones", "slots" })
            if (!rig.TryGetProperty(field, out _)) throw new InvalidDataException($"{file}: '{field}' is missing");
        var bones = rig.GetProperty("bones").EnumerateArray().Select(bone => bone.GetProperty("name").GetString()).ToHashSet();
        foreach (var slot in rig.GetProperty("slots").EnumerateArray())
        {
            string bone = slot.GetProperty("bone").GetString()!, attachment = slot.GetProperty("attachment").GetString()!;
            if (!bones.Contains(bone)) throw new InvalidDataException($"{file}: slots: unknown bone '{bone}'");
            if (attachment != "" && !boxes.ContainsKey(attachment))
                throw new InvalidDataException($"{file}: slots: the drawing has no top-level <g id=\"{attachment}\">. Labels of layers don't count");
        }
    }

    /// <summary>Returns the rig with the position and size of each part in the drawing, which the game needs to assemble the figure.</summary>
    public static string WithBoxes(string svg, string rig)
    {
        var root = JsonNode.Parse(rig)!;
        root["boxes"] = new JsonObject(new NamedGroups(svg).Boxes().Select(box => KeyValuePair.Create(box.Key,
            (JsonNode?)new JsonArray(box.Value.Left, box.Value.Top, box.Value.Width, box.Value.Height))));
        return root.ToJsonString();
    }

    static SKRectI Rectangle(JsonElement box) =>
        SKRectI.Create(box[0].GetInt32(), box[1].GetInt32(), box[2].GetInt32(), box[3].GetInt32());
}
