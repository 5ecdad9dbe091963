using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Vell.Game.Services;

namespace Vell.Tests.Authored;

/// <summary>Only the player's own language is loaded, so whatever one language lacks shows as a bare key.</summary>
public partial class TextDocumentTests
{
    static readonly string folder = Path.Combine(ContentFolder.Find(), "Localization");

    public static TheoryData<string> Translations =>
        [.. Directory.GetDirectories(folder).Select(static language => Path.GetFileName(language)).Where(static language => language != "en").Order()];

    [Theory, MemberData(nameof(Translations))]
    public void Every_language_has_every_text_with_the_same_places_to_fill(string language)
    {
        var english = Read("en");
        var translation = Read(language);

        Assert.Equal([], english.Keys.Except(translation.Keys).Select(key => $"{key} is missing"));
        Assert.Equal([], translation.Keys.Except(english.Keys).Select(key => $"{key} is not in English"));
        foreach (var (key, element) in english)
        {
            var translated = translation[key];
            Assert.True(translated.Value.Trim().Length > 0, $"{key} is empty");
            Assert.True(PlaceholdersOf(element).SequenceEqual(PlaceholdersOf(translated)), $"{key}: '{element.Value}' and '{translated.Value}'");
            Assert.True(AttributesOf(element).SequenceEqual(AttributesOf(translated)), $"{key} has other attributes");
        }
    }

    /// <summary>What comes after a gap would never be said.</summary>
    [Fact]
    public void Lines_of_a_conversation_count_up_from_one()
    {
        var lines = Read("en").Keys.Where(static key => key.StartsWith("dialogue/", StringComparison.Ordinal)).ToHashSet();
        Assert.Equal([], lines.Where(line => !int.TryParse(line[^2..], out int number) || number > 1 && !lines.Contains($"{line[..^2]}{number - 1:00}")));
    }

    [Fact]
    public void Every_folder_is_some_devices_language()
    {
        var known = Enum.GetValues<DeviceLanguage>().Select(new VellLanguageMapper().LanguageCodeForSystemLanguage).Distinct();
        Assert.Equal([], Directory.GetDirectories(folder).Select(static language => Path.GetFileName(language)).Except(known));
    }

    /// <summary>By "category/key"; what a bundle of live content brings for older games, by "LiveOps/BUNDLE/category/key".</summary>
    internal static Dictionary<string, XElement> Read(string language)
    {
        var texts = new Dictionary<string, XElement>();
        string content = ContentFolder.Find();
        var bundles = Directory.GetDirectories(Path.Combine(content, "LiveOps")).Select(static bundle => $"LiveOps/{Path.GetFileName(bundle)}/");
        foreach (string place in bundles.Prepend(""))
        {
            string file = Path.Combine(content, place, "Localization", language, "Strings.xml");
            if (!File.Exists(file)) continue;
            try
            {
                foreach (var text in XDocument.Load(file).Root!.Elements().Elements()) texts.Add($"{place}{text.Parent!.Name}/{text.Name}", text);
            }
            catch (Exception slip) when (slip is XmlException or ArgumentException)
            {
                throw new InvalidDataException($"{file}: {slip.Message}", slip);
            }
        }
        return texts;
    }

    static IEnumerable<string> PlaceholdersOf(XElement element) => Placeholder().Matches(element.Value).Select(match => match.Value).Order();

    static IEnumerable<string> AttributesOf(XElement element) => element.Attributes().Select(attribute => attribute.ToString()).Order();

    /// <summary>[#amount], {0}, markup such as &lt;style=Price&gt; and line breaks.</summary>
    [GeneratedRegex(@"\[#[^\]]*\]|\{\d+\}|</?[a-z][^>]*>|\\n")]
    private static partial Regex Placeholder();
}
