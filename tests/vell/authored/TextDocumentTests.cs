using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Vell.Game.Services;

namespace Vell.Tests.Authored;

/// <summary>Only the player's own language is loaded, so a text that is missing there would be shown as its bare key.</summary>
public partial class TextDocumentTests
{
    static readonly string folder = Path.Combine(ContentFolder.Find(), "Localization");

    public static TheoryData<string> Translations =>
        [.. Directory.GetDirectories(folder).Select(static language => Path.GetFileName(language)).Where(static language => language != "en").Order()];

    [Theory, MemberData(nameof(Translations))]
    public void Every_language_has_the_same_texts_and_placeholders_as_English(string language)
    {
        var english = Read("en");
        var translation = Read(language);

        Assert.Equal([], english.Keys.Except(translation.Keys).Select(key => $"{key} is missing"));
        Assert.Equal([], translation.Keys.Except(english.Keys).Select(key => $"{key} is not in English"));
        foreach (var (key, element) in english)
        {
            var translatedElement = translation[key];
            Assert.True(translatedElement.Value.Trim().Length > 0, $"{key} is empty");
            Assert.True(PlaceholdersOf(element).SequenceEqual(PlaceholdersOf(translatedElement)), $"{key}: '{element.Value}' and '{translatedElement.Value}'");
            Assert.True(AttributesOf(element).SequenceEqual(AttributesOf(translatedElement)), $"{key} has other attributes");
        }
    }

    /// <summary>Lines after a gap in the numbers would never be spoken.</summary>
    [Fact]
    public void The_lines_of_each_conversation_are_numbered_without_gaps()
    {
        var lines = Read("en").Keys.Where(static key => key.StartsWith("dialogue/", StringComparison.Ordinal)).ToHashSet();
        Assert.Equal([], lines.Where(line => !int.TryParse(line[^2..], out int number) || number > 1 && !lines.Contains($"{line[..^2]}{number - 1:00}")));
    }

    [Fact]
    public void Every_localisation_folder_belongs_to_a_language_that_a_device_can_have()
    {
        var supportedLanguages = Enum.GetValues<DeviceLanguage>().Select(new VellLanguageMapper().LanguageCodeForSystemLanguage).Distinct();
        Assert.Equal([], Directory.GetDirectories(folder).Select(static language => Path.GetFileName(language)).Except(supportedLanguages));
    }

    /// <summary>Returns the texts by "category/key", and those that live content brings for older games by "LiveOps/BUNDLE/category/key".</summary>
    internal static Dictionary<string, XElement> Read(string language)
    {
        var texts = new Dictionary<string, XElement>();
        string content = ContentFolder.Find();
        var bundles = Directory.GetDirectories(Path.Combine(content, "LiveOps")).Select(static bundle => $"LiveOps/{Path.GetFileName(bundle)}/");
        foreach (string prefix in bundles.Prepend(""))
        {
            string file = Path.Combine(content, prefix, "Localization", language, "Strings.xml");
            if (!File.Exists(file)) continue;
            try
            {
                foreach (var text in XDocument.Load(file).Root!.Elements().Elements()) texts.Add($"{prefix}{text.Parent!.Name}/{text.Name}", text);
            }
            catch (Exception error) when (error is XmlException or ArgumentException)
            {
                throw new InvalidDataException($"{file}: {error.Message}", error);
            }
        }
        return texts;
    }

    static IEnumerable<string> PlaceholdersOf(XElement element) => Placeholder().Matches(element.Value).Select(match => match.Value).Order();

    static IEnumerable<string> AttributesOf(XElement element) => element.Attributes().Select(attribute => attribute.ToString()).Order();

    /// <summary>Matches [#amount], {0}, markup such as &lt;style=Price&gt;, and line breaks.</summary>
    [GeneratedRegex(@"\[#[^\]]*\]|\{\d+\}|</?[a-z][^>]*>|\\n")]
    private static partial Regex Placeholder();
}
