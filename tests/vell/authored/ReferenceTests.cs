using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Vell.Tests.Authored;

/// <summary>What assets name without loading it: pictures, sounds, templates and texts.</summary>
public partial class ReferenceTests
{
    [Fact]
    public void Every_path_leads_to_something()
    {
        using var world = new World();
        var dead = AllTexts(world.Resources).Where(text => PathForm().IsMatch(text.Value) && !Exists(world.Resources, text.Value));
        AssertNone(dead.Select(text => $"{text.File}: {text.Field}: there is no {text.Value}"));
    }

    /// <summary>In English; the other languages have the same ones.</summary>
    /// <seealso cref="TextDocumentTests"/>
    [Fact]
    public void Every_text_exists()
    {
        using var world = new World();
        var known = XDocument.Parse(world.Resources.Load<TextResource>("Localization/en/Strings").Text)
            .Root!.Elements().Elements().Select(entry => entry.Name.LocalName).ToHashSet();
        AssertNone(AllTexts(world.Resources).Where(text => TextKeyField().IsMatch(text.Field) && text.Value.Length > 0 && !known.Contains(KeyOf(text)))
            .Select(text => $"{text.File}: {text.Field}: there is no text '{text.Value}'"));
    }

    static string KeyOf((string File, string Field, string Value) text) =>
        (text.File.Contains("/Environments/") ? text.Value + "_name" : text.Value).ToLowerInvariant();

    static bool Exists(Resources resources, string path) =>
        resources.HasFile(path + ".json") || resources.HasFile(path + ".ogg")
        || resources.TryLoad<Sprite>(path) != null || HasTemplate(resources, path);

    static bool HasTemplate(Resources resources, string path)
    {
        try
        {
            return resources.TryLoad<SceneObject>(path) != null;
        }
        catch (AuthoringException)
        {
            // Templates of a family can't be made for a name that has no art.
            return false;
        }
    }

    static IEnumerable<(string File, string Field, string Value)> AllTexts(Resources resources)
    {
        foreach (string folder in new[] { "ScriptableObjects", "LiveOps", "Templates" })
            foreach (string file in resources.FilesBelow(folder, ".json"))
            {
                using var document = JsonDocument.Parse(resources.TryRead(file)!);
                foreach (var (field, value) in TextsOf("", document.RootElement)) yield return (file, field, value);
            }
    }

    static IEnumerable<(string Field, string Value)> TextsOf(string field, JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => [(field, value.GetString()!)],
        JsonValueKind.Array => value.EnumerateArray().SelectMany(item => TextsOf(field, item)),
        JsonValueKind.Object => value.EnumerateObject().SelectMany(entry => TextsOf(entry.Name, entry.Value)),
        _ => [],
    };

    static void AssertNone(IEnumerable<string> slips)
    {
        var all = slips.Distinct().ToList();
        Assert.True(all.Count == 0, string.Join('\n', all));
    }

    [GeneratedRegex("^(ScriptableObjects|LiveOps|Templates|kit|fighters|audio)/")]
    private static partial Regex PathForm();

    [GeneratedRegex("(?i)localiz.*id|dialog|titleId|LocKey|^Key$")]
    private static partial Regex TextKeyField();
}
