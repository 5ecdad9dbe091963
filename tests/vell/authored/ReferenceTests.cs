using System.Text.Json;
using System.Text.RegularExpressions;
using Vell.Game.Shop;

namespace Vell.Tests.Authored;

/// <summary>What assets name without loading it: pictures, sounds, templates and texts.</summary>
public partial class ReferenceTests
{
    [Fact]
    public void Every_path_leads_to_something()
    {
        using var world = new World();
        AssertNone(AllTexts(world.Resources).Where(static text => PathForm().IsMatch(text.Value))
            .Select(text => (text.File, text.Field, Fault: FaultOf(world.Resources, text.Value))).Where(static text => text.Fault != null)
            .Select(static text => $"{text.File}: {text.Field}: {text.Fault}"));
    }

    /// <summary>In English; the other languages have the same ones.</summary>
    /// <seealso cref="TextDocumentTests"/>
    [Fact]
    public void Every_text_exists()
    {
        using var world = new World();
        var known = TextDocumentTests.Read("en").Select(static entry => (BundleOf(entry.Key), entry.Value.Name.LocalName)).ToHashSet();
        AssertNone(AllTexts(world.Resources).Where(text => TextKeyField().IsMatch(text.Field) && text.Value.Length > 0
                && !known.Contains(("", KeyOf(text))) && !known.Contains((BundleOf(text.File), KeyOf(text))))
            .Select(text => $"{text.File}: {text.Field}: there is no text '{KeyOf(text)}'"));
    }

    [Fact]
    public void Every_name_belongs_to_something()
    {
        using var world = new World();
        var slips = new List<string>();
        var banners = world.Resources.LoadAll<ShopBannerCustom>().Select(static banner => banner.Id).ToHashSet();
        var offers = world.Resources.LoadAll<VellShopItem>().Select(static offer => offer.Id).ToHashSet();
        foreach (var file in AllTexts(world.Resources).GroupBy(static text => text.File))
        {
            var places = PlacesOf(world.Resources, file.FirstOrDefault(static text => text.Field == "BannerTemplate").Value);
            slips.AddRange(file.Where(text => text.Value.Length > 0 && text.Field.TrimStart('_') switch
            {
                "customBannerID" => !banners.Contains(text.Value),
                "StorePurchaseIdOverride" => !offers.Contains(text.Value),
                "PlacementId" => !places.Contains(text.Value),
                _ => false,
            }).Select(static text => $"{text.File}: {text.Field}: there is no '{text.Value}'"));
        }
        var speakers = world.Resources.LoadAll<CharacterBaseScriptable>().Select(static hero => hero.BaseID).Append("main_character").ToHashSet();
        var environments = world.Resources.LoadAll<EnvironmentScriptable>().Select(static place => place.BaseID).ToHashSet();
        slips.AddRange(TextDocumentTests.Read("en").Values.SelectMany(static line => line.Attributes())
            .Where(name => name.Name.LocalName switch { "char_id" => !speakers.Contains(name.Value), "environment_id" => !environments.Contains(name.Value), _ => false })
            .Select(static name => $"Localization/en/Strings.xml: {name.Parent!.Name}: there is no {name.Name} '{name.Value}'"));
        AssertNone(slips);
    }

    /// <summary>Where a banner has room for texts, pictures and rewards.</summary>
    static HashSet<string> PlacesOf(Resources resources, string? banner) => banner == null || resources.TryLoad<SceneObject>(banner) is not { } template ? []
        : [.. template.GetAllInChildren<Component>(includeInactive: true).Select(static part => part.GetType().GetField("PlacementId")?.GetValue(part)).OfType<string>()];

    /// <summary>Empty for what every game has.</summary>
    static string BundleOf(string path) => path.Split('/') is ["LiveOps", var bundle, ..] ? bundle : "";

    static string KeyOf((string File, string Field, string Value) text) =>
        (text.File.Contains("/Environments/") ? text.Value + "_name" : text.Value).ToLowerInvariant();

    /// <summary>Null: the path leads to something.</summary>
    static string? FaultOf(Resources resources, string path)
    {
        try
        {
            return resources.HasFile(path + ".json") || resources.HasFile(path + ".ogg") || resources.TryLoad<Sprite>(path) != null
                || resources.TryLoad<SceneObject>(path) != null || resources.TryLoad<AudioMixerSnapshot>(path) != null ? null : $"there is no {path}";
        }
        catch (AuthoringException slip)
        {
            // Templates of a family can't be made for a name that has no art.
            return $"there is no {path}: {slip.Message}";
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
