/*
 * Checks which formats MarkupReader gives to the parts of a tagged text. The constructor registers
 * a sprite, two styles and a look with the typography, and the cases refer to these by name.
 * Describe reads the markup into a TextContent and turns its items back into one string, in which
 * DescribeFormat names what differs from the default style. That way a case compares a whole text
 * and its formats at once.
 */
using System.Globalization;
using System.Text;

namespace Vell.Engine.Tests;

public class MarkupTests
{
    readonly Typography typography = TestFonts.Open();

    public MarkupTests()
    {
        var picture = new PixelTexture("coin", 1, 1);
        // The name is compared with its case, so a reader that converted the tag to upper case
        // along with the text would lose the sprite.
        typography.FindSprite = name => name == "coin" ? new(name, picture, new(0, 0, 1, 1), Vector2.One, Vector2.Zero) : null;
        typography.Styles["Coins"] = new("<sprite name=\"coin\"><color=#FF0000>", "</color>");
        // The style opens itself. Reading it ends only if the reader limits the nesting, which is
        // what the case without an expected text checks.
        typography.Styles["Endless"] = new("<style=Endless>");
        typography.Looks["Loud"] = new() { Fill = Color.FromHex("#00FF00") };
    }

    // The expected texts are those of Describe: each run is followed by its format in braces, and * is a sprite. With null, reading only has to end.
    [Theory]
    [InlineData("<color=#888888><s>9</s></color> 5", "9{#888888 s} 5")]
    [InlineData("<color=\"#888888\">a<color=#FF0000>b</color>c</color>d", "a{#888888}b{#FF0000}c{#888888}d")]
    [InlineData("<s>a<color=#FF0000>b</s>c</color>d", "a{s}b{#FF0000 s}c{#FF0000}d")]      // closed in the wrong order
    [InlineData("+5<style=\"Coins\"></style>", "+5*")]
    [InlineData("<STYLE=\"coins\">5</STYLE>6", "*5{#FF0000}6")]
    [InlineData("<style=Endless>a", null)]
    [InlineData("<mspace=0em>3/9</mspace>", "3/9")]
    [InlineData("<font=\"Rubik_900Black\" material=\"Loud\">a</font>b", "a{#00FF00 Rubik_900Black}b")]
    [InlineData("<font=\"../x\" material=\"None\">a</font>", "a")]
    [InlineData("<size=200%>a</size><size=19>b", "a{76}b{19}")]                            // the default size is 38
    [InlineData("a < b > c <> </> <foo> <color=no> <size=-3> <s", "a < b > c <> </> <foo> <color=no> <size=-3> <s")]
    [InlineData("<sprite name=\"coin> <sprite>", "<sprite name=\"coin> <sprite>")]
    [InlineData("</color></s>a", "a")]
    public void Markup_tags_format_the_text_and_unknown_tags_are_shown_as_text(string markup, string? expected)
    {
        string actual = Describe(markup);

        if (expected != null) Assert.Equal(expected, actual);
    }

    [Fact]
    public void Upper_case_follows_the_language_and_leaves_tags_unchanged()
    {
        Assert.Equal("KRİSTALI*", Describe("kristalı<sprite name=\"coin\">", CultureInfo.GetCultureInfo("tr-TR")));
        Assert.Equal("TITLE", Describe("title", CultureInfo.GetCultureInfo("en-US")));
    }

    /// <summary>
    /// Returns the text in runs of equal format, each followed by how it differs from the default style. With a culture, the text is converted to
    /// upper case.
    /// </summary>
    string Describe(string markup, CultureInfo? upperCaseCulture = null)
    {
        var content = new TextContent();
        new MarkupReader(typography).Read(content, markup, TextStyle.Default, markup: true, upperCaseCulture);
        var result = new StringBuilder();
        string currentFormat = "";
        foreach (var item in content.Items)
        {
            // A sprite counts as unformatted, so it also ends a formatted run before it.
            string nextFormat = item.Kind == TextItemKind.Sprite ? "" : DescribeFormat(content.Format(item));
            // A format is written where it ends, so it stands after its text. With a red 5
            // followed by a plain 6, the format of the 5 is pending until the 6 arrives, which
            // gives 5{#FF0000}6.
            if (nextFormat != currentFormat) result.Append(currentFormat);
            currentFormat = nextFormat;
            result.Append(item.Kind == TextItemKind.Sprite ? "*" : new Rune(item.CodePoint).ToString());
        }
        // No item follows the last run, so its format is still pending here.
        return result.Append(currentFormat).ToString();
    }

    static string DescribeFormat(in TextFormat format)
    {
        var parts = new List<string>();
        if (format.Fill is { } fill) parts.Add($"#{(int)(fill.R * 255):X2}{(int)(fill.G * 255):X2}{(int)(fill.B * 255):X2}");
        if (format.Struck) parts.Add("s");
        if (format.Size != TextStyle.Default.Size) parts.Add($"{format.Size}");
        if (format.Face.Name != TextStyle.Default.Font) parts.Add(format.Face.Name);
        return parts.Count == 0 ? "" : "{" + string.Join(' ', parts) + "}";
    }
}
