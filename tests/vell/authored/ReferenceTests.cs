using System.Text.Json;
using System.Text.RegularExpressions;
using Vell.Game.Shop;

namespace Vell.Tests.Authored;

/// <summary>Checks the images, sounds, templates and texts that assets name without loading them.</summary>
public partial class ReferenceTests
{
    [Fact]
    public void Every_path_in_the_content_leads_to_an_existing_asset()
    {
        using var world = new World();
        AssertNone(ReadAllStrings(world.Resources).Where(static text => AssetPath().IsMatch(text.Value))
            .Select(text => (text.File, text.Field, Error: FindError(world.Resources, text.Value))).Where(static text => text.Error != null)
            .Select(static text => $"{text.File}: {text.Field}: {text.Error}"));
    }

    /// <summary>The game finds these files only by their path, so those that nothing names have no effect.</summary>
    [Fact]
    public void Every_team_form_ability_rule_and_reward_is_used()
    {
        using var world = new World();
        // DefeatComfort is only named in the code.
        var usedPaths = ReadAllStrings(world.Resources).Select(static text => text.Value).Append("ScriptableObjects/Rewards/Fixed/DefeatComfort").ToHashSet();
        AssertNone(new[] { "Abilities", "AI", "Archetypes", "Boosts", "Opponents", "Rewards", "Scripting" }.SelectMany(folder => world.Resources.FilesBelow("ScriptableObjects/" + folder, ".json"))
            .Where(file => !usedPaths.Contains(Path.ChangeExtension(file, null))).Select(static file => $"{file}: isn't used: no other file names it"));
    }

    /// <summary>English is enough, because all languages have the same texts.</summary>
    /// <seealso cref="TextDocumentTests"/>
    [Fact]
    public void Every_text_that_the_content_names_exists()
    {
        using var world = new World();
        // The key of an entry is the path of its text: "category/key", or "LiveOps/BUNDLE/category/key".
        var knownKeys = TextDocumentTests.Read("en").Select(static entry => (GetBundle(entry.Key), $"{entry.Value.Parent!.Name}/{entry.Value.Name}")).ToHashSet();
        AssertNone(ReadAllStrings(world.Resources).Where(text => TextKeyField().IsMatch(text.Field) && text.Value.Length > 0
                && !knownKeys.Contains(("", GetTextKey(text))) && !knownKeys.Contains((GetBundle(text.File), GetTextKey(text))))
            .Select(text => $"{text.File}: {text.Field}: there is no text '{GetTextKey(text)}'"));
    }

    [Fact]
    public void Every_banner_offer_placement_speaker_and_environment_that_the_content_names_exists()
    {
        using var world = new World();
        var errors = new List<string>();
        var banners = world.Resources.LoadAll<ShopBannerCustom>().Select(static banner => banner.Id).ToHashSet();
        var database = new VellScriptableDatabase(world, new CollectionContentTests.ReleaseBuild());
        var offers = world.Resources.LoadAll<VellShopItem>().Select(static offer => offer.Id).ToHashSet();
        foreach (var file in ReadAllStrings(world.Resources).GroupBy(static text => text.File))
        {
            var placementIds = GetPlacementIds(world.Resources, file.FirstOrDefault(static text => text.Field == "BannerTemplate").Value);
            errors.AddRange(file.Where(text => text.Value.Length > 0 && text.Field.TrimStart('_') switch
            {
                "customBannerID" => !banners.Contains(text.Value),
                "StorePurchaseIdOverride" => !offers.Contains(text.Value),
                "previewPurchaseItemOverride" => database.GetResource(text.Value) == null,
                "PlacementId" => !placementIds.Contains(text.Value),
                _ => false,
            }).Select(static text => $"{text.File}: {text.Field}: there is no '{text.Value}'"));
        }
        // "main_character" stands for the leader of the current team.
        var speakers = world.Resources.LoadAll<CharacterBaseScriptable>().Select(static hero => hero.BaseID).Append("main_character").ToHashSet();
        var environments = world.Resources.LoadAll<EnvironmentScriptable>().Select(static environment => environment.BaseID).ToHashSet();
        errors.AddRange(TextDocumentTests.Read("en").Values.SelectMany(static line => line.Attributes())
            .Where(attribute => attribute.Name.LocalName switch { "char_id" => !speakers.Contains(attribute.Value), "environment_id" => !environments.Contains(attribute.Value), _ => false })
            .Select(static attribute => $"Localization/en/Strings.xml: {attribute.Parent!.Name}: there is no {attribute.Name} '{attribute.Value}'"));
        AssertNone(errors);
    }

    /// <summary>Returns the IDs of the places that a banner has for texts, pictures and rewards.</summary>
    static HashSet<string> GetPlacementIds(Resources resources, string? banner) => banner == null || resources.TryLoad<SceneObject>(banner) is not { } template ? []
        : [.. template.GetAllInChildren<Component>(includeInactive: true).Select(static part => part.GetType().GetField("PlacementId")?.GetValue(part)).OfType<string>()];

    /// <summary>Returns the live content bundle that a path belongs to, or an empty string for the content of every game.</summary>
    static string GetBundle(string path) => path.Split('/') is ["LiveOps", var bundle, ..] ? bundle : "";

    /// <summary>Returns "category/key" in lower case. Environments name only the beginning of their key.</summary>
    static string GetTextKey((string File, string Field, string Value) text)
    {
        string category = text.Field.TrimStart('_').ToLowerInvariant() switch
        {
            "key" => "",
            "titleid" or "localizedids" => "menu/",
            "bufftextlockey" => "combat/",
            var field when field.Contains("dialog") => "dialogue/",
            _ => text.File.Contains("/NavigablePanels/") || text.File.Contains("/ShopTabs/") ? "menu/" : "content/",
        };
        return (category + text.Value + (text.File.Contains("/Environments/") ? "_name" : "")).ToLowerInvariant();
    }

    /// <summary>Returns why a path leads nowhere, or null if it leads to something.</summary>
    static string? FindError(Resources resources, string path)
    {
        try
        {
            return resources.HasFile(path + ".json") || resources.HasFile(path + ".ogg") || resources.TryLoad<Sprite>(path) != null
                || resources.TryLoad<SceneObject>(path) != null || resources.TryLoad<AudioMixerSnapshot>(path) != null ? null
                : $"there is no {path}{ExplainMissing(path)}";
        }
        catch (AuthoringException error)
        {
            // A template that is generated from a name can't be made if there is no art of that name.
            return $"there is no {path}: {error.Message}";
        }
    }

    static string ExplainMissing(string path)
    {
        if (Path.HasExtension(path)) return ": write the path without extension";
        string content = ContentFolder.Find();
        string? file = new[] { "art", "." }.Select(folder => Path.Combine(content, folder, Path.GetDirectoryName(path)!)).Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, Path.GetFileName(path) + ".*")).FirstOrDefault(static file => Path.GetExtension(file) is not ".json");
        return file == null ? "" : $": {Path.GetFileName(file)} must be {(path.StartsWith("audio/", StringComparison.Ordinal) ? "an OGG file" : "an SVG file")}";
    }

    /// <summary>Returns all strings in the JSON files of the content, with the name of the field that contains them.</summary>
    static IEnumerable<(string File, string Field, string Value)> ReadAllStrings(Resources resources)
    {
        foreach (string folder in new[] { "ScriptableObjects", "LiveOps", "Templates" })
            foreach (string file in resources.FilesBelow(folder, ".json"))
            {
                using var document = TryParse(resources.TryRead(file)!);
                if (document == null) continue;
                foreach (var (field, value) in ReadStrings("", document.RootElement)) yield return (file, field, value);
            }
    }

    /// <summary>Returns null if the file isn't valid, which <see cref="ContentTests"/> reports.</summary>
    static JsonDocument? TryParse(byte[] file)
    {
        try
        {
            // Unlike an array, a stream may begin with a byte order mark.
            return JsonDocument.Parse(new MemoryStream(file), new() { CommentHandling = JsonCommentHandling.Skip });
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static IEnumerable<(string Field, string Value)> ReadStrings(string field, JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => [(field, value.GetString()!)],
        JsonValueKind.Array => value.EnumerateArray().SelectMany(item => ReadStrings(field, item)),
        // The texts of banners name their category.
        JsonValueKind.Object when value.TryGetProperty("Key", out var key) => [("Key", $"{(value.TryGetProperty("Category", out var category) ? category : "menu")}/{key}")],
        JsonValueKind.Object => value.EnumerateObject().SelectMany(entry => ReadStrings(entry.Name, entry.Value)),
        _ => [],
    };

    internal static void AssertNone(IEnumerable<string> errors)
    {
        var distinctErrors = errors.Distinct().ToList();
        Assert.True(distinctErrors.Count == 0, string.Join('\n', distinctErrors));
    }

    /// <summary>Matches strings that are paths in the content.</summary>
    [GeneratedRegex("^(ScriptableObjects|LiveOps|Templates|kit|fighters|audio)/")]
    private static partial Regex AssetPath();

    /// <summary>Matches the names of fields that contain the key of a text.</summary>
    [GeneratedRegex("(?i)localiz.*id|dialog|titleId|LocKey|^Key$")]
    private static partial Regex TextKeyField();
}
