/*
 * Checks the SVG drawings and their JSON settings straight from the content folder, without
 * starting the game. Each test turns what it finds into messages that begin with the file's path,
 * and hands them all to ReferenceTests.AssertNone, so one run reports every mistake of its kind.
 * FindMistake decides what an element does wrong, and IsHidden exempts layers that aren't drawn.
 */
using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace Vell.Tests.Authored;

/// <summary>Checks the drawings for mistakes that the game would show as missing or wrong pictures.</summary>
public class ArtTests
{
    static readonly string folder = Path.Combine(ContentFolder.Find(), "art");

    /// <summary>
    /// An element is skipped if it or any element around it is hidden, so a hidden group exempts
    /// all that it contains. FindMistake returns null for a correct element, and OfType drops
    /// these.
    /// </summary>
    [Fact]
    public void Drawings_contain_only_what_is_supported() => ReferenceTests.AssertNone(Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
        .SelectMany(static file => XDocument.Load(file).Descendants().Where(static element => !element.AncestorsAndSelf().Any(IsHidden)).Select(FindMistake).OfType<string>()
            .Select(mistake => $"{GetName(file)}: {mistake}")));

    [Fact]
    public void The_settings_of_drawings_only_name_drawings_in_their_folder()
    {
        var errors = new List<string>();
        foreach (string file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories))
        {
            // Only these two kinds of settings consist of names of drawings.
            if (Path.GetFileName(file) is not ("groups.json" or "detail.json")) continue;
            var settings = JsonNode.Parse(File.ReadAllText(file))!;
            // The settings are either a list of names or an object with the names as keys. The
            // values of an object aren't checked here.
            var names = settings is JsonArray list ? list.Select(static name => (string)name!) : settings.AsObject().Select(static entry => entry.Key);
            errors.AddRange(names.Where(name => !File.Exists(Path.Combine(Path.GetDirectoryName(file)!, name + ".svg")))
                .Select(name => $"{GetName(file)}: there is no drawing '{name}.svg' in this folder"));
        }
        ReferenceTests.AssertNone(errors);
    }

    /// <summary>The game shows a crystal without the parts that have another name.</summary>
    [Fact]
    public void The_parts_of_each_crystal_have_the_same_names_as_those_of_other_crystals()
    {
        // Only groups directly below the root count as parts. The lookup leads from each part's
        // name to the files that have it, and a group without an id is filed under null.
        var parts = Directory.GetFiles(Path.Combine(folder, "kit", "crystals"), "*.svg").SelectMany(static file => XDocument.Load(file).Root!.Elements()
            .Where(static part => part.Name.LocalName == "g").Select(part => (File: GetName(file), Name: (string?)part.Attribute("id")))).ToLookup(static part => part.Name, static part => part.File);
        // A name is known if it occurs more than once. If two crystals have a part "top" and one
        // has "topp", only "topp" is reported, and "top" is suggested.
        string knownNames = string.Join(", ", parts.Where(static files => files.Count() > 1).Select(static files => files.Key));
        ReferenceTests.AssertNone(parts.Where(static files => files.Count() == 1).Select(files => $"{files.Single()}: unknown part <g id=\"{files.Key}\">: crystals have {knownNames}"));
    }

    /// <summary>Hidden layers may contain sketches.</summary>
    static bool IsHidden(XElement element) =>
        (string?)element.Attribute("display") == "none" || ((string?)element.Attribute("style"))?.Contains("display:none", StringComparison.Ordinal) == true;

    /// <summary>
    /// Compares local names, so the SVG namespace doesn't matter and an image's link is found both
    /// as href and as xlink:href. A link that begins with data: holds the picture itself and is
    /// accepted.
    /// </summary>
    static string? FindMistake(XElement element) => element.Name.LocalName switch
    {
        "style" => "<style> isn't supported: set colours as attributes, such as fill=\"#C07A48\"",
        "filter" or "mask" or "text" => $"<{element.Name.LocalName}> isn't supported: draw it with paths and gradients",
        "image" when element.Attributes().Any(static attribute => attribute.Name.LocalName == "href" && !attribute.Value.StartsWith("data:", StringComparison.Ordinal)) =>
            "a linked picture would be missing in the game: embed it in the drawing",
        _ => null,
    };

    /// <summary>
    /// Uses forward slashes on each platform, so that messages look the same everywhere.
    /// </summary>
    static string GetName(string file) => "art/" + Path.GetRelativePath(folder, file).Replace('\\', '/');
}
