/*
 * Compares the text files of the translations with the English ones, and checks the numbering of
 * dialogue lines, the names of the language folders and the letters in the font. Read merges the
 * Strings.xml of the main content and of the LiveOps bundles into one dictionary for a language,
 * and GetPlace turns a key of that dictionary back into a file and category for the messages.
 * PlaceholdersOf and AttributesOf reduce a text to a sorted list, so that two languages can be
 * compared regardless of word order.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Tests.Authored;

/// <summary>Only the player's own language is loaded, so a text that is missing there would be shown as its bare key.</summary>
public partial class TextDocumentTests
{
    static readonly string folder = Path.Combine(ContentFolder.Find(), "Localization");

    /// <summary>
    /// Each language folder except English becomes a test case of its own. They are sorted because
    /// the file system doesn't promise an order.
    /// </summary>
    public static TheoryData<string> Translations =>
        [.. Directory.GetDirectories(folder).Select(static language => Path.GetFileName(language)).Where(static language => language != "en").Order()];

    [Theory, MemberData(nameof(Translations))]
    public void Every_language_has_the_same_texts_and_placeholders_as_English(string language)
    {
        // Read skips files that don't exist, so without this check a missing file would be
        // reported as a long list of missing texts.
        Assert.True(File.Exists(Path.Combine(folder, language, "Strings.xml")), $"Localization/{language}/Strings.xml is missing");
        var english = Read("en");
        var translation = Read(language);

        // Compares the keys in both directions. This has to come before the loop, which looks up
        // each English key in the translation and would throw for one that is missing.
        ReferenceTests.AssertNone([
            .. english.Keys.Except(translation.Keys).Select(key => $"{GetPlace(key, language)} is missing"),
            .. translation.Keys.Except(english.Keys).Select(key => $"{GetPlace(key, language)} is not in English"),
        ]);
        foreach (var (key, element) in english)
        {
            var translatedElement = translation[key];
            string place = GetPlace(key, language);
            Assert.True(translatedElement.Value.Trim().Length > 0, $"{place} is empty");
            // Both lists are sorted, so a translation may move its placeholders but must use each
            // one equally often: "{0} of {1}" matches "{1}: {0}", but not "{0} of {0}".
            Assert.True(PlaceholdersOf(element).SequenceEqual(PlaceholdersOf(translatedElement)),
                $"{place} must have the same placeholders as in English: '{element.Value}', not '{translatedElement.Value}'");
            Assert.True(AttributesOf(element).SequenceEqual(AttributesOf(translatedElement)), $"{place} must have the same attributes as in English");
        }
    }

    /// <summary>Lines after a gap in the numbers would never be spoken.</summary>
    [Fact]
    public void The_lines_of_each_conversation_are_numbered_without_gaps()
    {
        // English is enough here, because the other languages must have the same keys. Texts from
        // LiveOps bundles have keys with another beginning and aren't included.
        var lines = Read("en").Keys.Where(static key => key.StartsWith("dialogue/", StringComparison.Ordinal)).ToHashSet();
        // A key that ends in "03" needs one that is otherwise the same and ends in "02". The
        // numbers 0 and 1 need no predecessor. A key whose last two characters aren't a number is
        // reported too.
        ReferenceTests.AssertNone(lines.Where(line => !int.TryParse(line[^2..], out int number) || number > 1 && !lines.Contains($"{line[..^2]}{number - 1:00}"))
            .Select(static line => $"{line} must end in two digits and have a line with the number before it"));
    }

    /// <summary>
    /// Only a folder without a matching language fails. A language without a folder passes.
    /// </summary>
    [Fact]
    public void Every_localisation_folder_belongs_to_a_language_that_a_device_can_have() =>
        ReferenceTests.AssertNone(Directory.GetDirectories(folder).Select(static language => Path.GetFileName(language)).Except(VellLanguageMapper.AllLanguages)
            .Select(static language => $"Localization/{language} is never used: map a language of the system to '{language}' in VellLanguageMapper.cs"));

    /// <summary>Players would see a box instead of a missing letter.</summary>
    [Fact]
    public void The_fonts_have_every_letter_of_every_language()
    {
        using var world = new World();
        var font = world.Typography.Face(Typography.TextFont);
        // Goes through runes instead of chars, because a letter outside the basic plane takes two
        // chars, and neither half has a glyph. Glyph index 0 is the one that fonts reserve for
        // missing letters.
        foreach (string language in Directory.GetDirectories(folder).Select(Path.GetFileName).OfType<string>())
            ReferenceTests.AssertNone(Read(language).SelectMany(text => text.Value.Value.EnumerateRunes().Where(letter => IsVisible(letter) && font.GlyphOf(letter.Value).Index == 0)
                .Select(letter => $"{GetPlace(text.Key, language)}: no font of the game has '{letter}'")));
    }

    /// <summary>
    /// Format characters, such as a soft hyphen or a zero-width joiner, draw nothing by themselves
    /// and so need no glyph.
    /// </summary>
    static bool IsVisible(Rune letter) => !Rune.IsWhiteSpace(letter) && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format);

    /// <summary>Returns the texts by "category/key", and those that live content brings for older games by "LiveOps/BUNDLE/category/key".</summary>
    internal static Dictionary<string, XElement> Read(string language)
    {
        var texts = new Dictionary<string, XElement>();
        string content = ContentFolder.Find();
        var bundles = Directory.GetDirectories(Path.Combine(content, "LiveOps")).Select(static bundle => $"LiveOps/{Path.GetFileName(bundle)}/");
        foreach (string prefix in bundles.Prepend(""))
        {
            // The empty prefix stands for the main content, since Path.Combine ignores empty
            // parts.
            string file = Path.Combine(content, prefix, "Localization", language, "Strings.xml");
            if (!File.Exists(file)) continue;
            try
            {
                // The elements below the root are categories, and those below them are texts. Add
                // throws an ArgumentException for a key that occurs twice, which the handler below
                // turns into a message with the name of the file.
                foreach (var text in XDocument.Load(file).Root!.Elements().Elements()) texts.Add($"{prefix}{text.Parent!.Name}/{text.Name}", text);
            }
            catch (Exception error) when (error is XmlException or ArgumentException)
            {
                throw new InvalidDataException($"{file}: {(error is XmlException syntaxError ? LocalizationDocument.Describe(syntaxError) : error.Message)}", error);
            }
        }
        return texts;
    }

    /// <summary>Describes where the text with a key from <see cref="Read"/> is, for messages.</summary>
    static string GetPlace(string key, string language) => key.Split('/') is [.. var bundle, var category, var name]
        ? $"{string.Concat(bundle.Select(static folder => folder + "/"))}Localization/{language}/Strings.xml: '{name}' in the category '{category}'" : key;

    /// <summary>
    /// Value contains the text after XML unescaping, so markup that is escaped in the file is found
    /// as plain tags. The line break in the pattern is a backslash followed by an n, not a real new
    /// line.
    /// </summary>
    static IEnumerable<string> PlaceholdersOf(XElement element) => Placeholder().Matches(element.Value).Select(match => match.Value).Order();

    /// <summary>
    /// An attribute is compared as name="value", so a different value counts as a difference too.
    /// </summary>
    static IEnumerable<string> AttributesOf(XElement element) => element.Attributes().Select(attribute => attribute.ToString()).Order();

    /// <summary>Matches [#amount], {0}, markup such as &lt;style=Price&gt;, and line breaks.</summary>
    [GeneratedRegex(@"\[#[^\]]*\]|\{\d+\}|</?[a-z][^>]*>|\\n")]
    private static partial Regex Placeholder();
}
