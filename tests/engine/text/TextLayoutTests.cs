/*
 * Checks how TextLayout breaks, scales and cuts off text, without drawing it. Several tests derive
 * the box from measured widths and heights instead of fixed numbers, then read Lines and Scale,
 * which follow the current Text and Box. TextOf gives the text of a line, and the lines are joined
 * with | where a test compares the breaks in one string.
 */
namespace Vell.Engine.Tests;

public class TextLayoutTests
{
    readonly Typography typography = TestFonts.Open();

    [Fact]
    public void A_long_line_shrinks_to_the_smallest_scale_before_it_wraps()
    {
        var text = new TextLayout(typography) { Text = "Открыть сейчас", Style = TextStyle.Display(60) };
        float fullWidth = text.PreferredWidth;

        Assert.Equal((1, 1f), Fit(fullWidth));
        var (lineCount, scale) = Fit(fullWidth * .8f);
        Assert.Equal(1, lineCount);
        Assert.Equal(.8f, scale, .01f);
        // At .6 of the width a single line would need a scale below SmallestScale, so the text
        // takes two lines at that scale instead.
        Assert.Equal((2, TextLayout.SmallestScale), Fit(fullWidth * .6f));
        Assert.All(text.Lines, line => Assert.InRange(line.Bounds.Width, 1, fullWidth * .6f));

        // A single word isn't broken, it shrinks further.
        text.Text = "Электростанция";
        fullWidth = text.PreferredWidth;
        (lineCount, scale) = Fit(fullWidth * .6f);
        Assert.Equal(1, lineCount);
        Assert.Equal(.6f, scale, .01f);

        (int LineCount, float Scale) Fit(float width)
        {
            text.Box = new(0, 0, width, 120);
            return (text.Lines.Count, text.Scale);
        }
    }

    [Fact]
    public void Wrapped_text_shrinks_until_its_lines_fit_the_height()
    {
        var text = new TextLayout(typography) { Text = "one two three four five six seven", Wrap = true };
        float fullHeight = text.PreferredHeight(200);

        text.Box = new(0, 0, 200, fullHeight * .8f);

        // The upper bound of .99 makes sure that the text has shrunk at all.
        Assert.InRange(text.Scale, TextLayout.SmallestScale, .99f);
        Assert.InRange(text.Lines.Sum(line => line.Bounds.Height), 1, fullHeight * .8f + 1);
    }

    // Centred lines become about equally long. Others are broken earlier only if the last line would be very short.
    [Theory]
    [InlineData("one two three four five six", TextAlign.Center, "one two three |four five six")]
    [InlineData("one two three four five six", TextAlign.Left, "one two three four |five six")]
    [InlineData("one two three four five one two I", TextAlign.Left, "one two three four |five one two I")]
    [InlineData("one two three four I", TextAlign.Left, "one two three |four I")]
    public void No_word_is_left_alone_on_the_last_line(string words, TextAlign align, string expected)
    {
        var text = new TextLayout(typography) { Text = words, Wrap = true, AutoSize = false, Align = align };
        var fullLine = new TextLayout(typography) { Text = "one two three four" };
        // The box holds the first four words with 5 units to spare, so a break before the fourth
        // word is a choice of the layout and not forced by the width.
        text.Box = new(0, 0, fullLine.PreferredWidth + 5, 400);
        Assert.Equal(expected, string.Join('|', text.Lines.Select(text.TextOf)));
    }

    [Theory]
    [InlineData("one two three four", 190, 60, false, "one two…")]
    [InlineData("one two three four five", 150, 110, true, "one two |three…")]
    [InlineData("one, two", 105, 60, false, "one…")]
    [InlineData("one", 150, 60, false, "one")]
    public void Text_that_does_not_fit_ends_in_an_ellipsis(string words, float width, float height, bool wrap, string expected)
    {
        var text = new TextLayout(typography)
        {
            Text = words,
            Box = new(0, 0, width, height),
            Wrap = wrap,
            AutoSize = false,
            Overflow = TextOverflow.Ellipsis,
        };
        // This layout has no box and no overflow mode set, so it gives the width of the uncut
        // words.
        float fullWidth = new TextLayout(typography) { Text = words }.PreferredWidth;

        Assert.Equal(expected, GetVisibleText(text));
        // Measuring the whole text must not change which part of it is visible.
        Assert.Equal(fullWidth, text.PreferredWidth);
        Assert.Equal(expected, GetVisibleText(text));
    }

    [Theory]
    [InlineData("one two three\nfour\n")]
    [InlineData("한국어 글자")]
    [InlineData("")]
    public void The_caret_goes_to_the_tapped_character(string words)
    {
        var text = new TextLayout(typography) { Text = words, Box = new(-70, -100, 140, 200), Wrap = true, AutoSize = false, Markup = false };

        // The last index is the caret behind the text. For an empty text it is the only one, and
        // after a final line break it must differ from the caret before that break.
        for (int i = 0; i <= words.Length; i++)
        {
            var caret = text.CaretAt(i);
            // The tap lies half a unit to the right of the caret and halfway along its height, so
            // it is nearer to this caret than to the next one.
            var tap = caret.Position + new Vector2(.5f, caret.Height / 2);
            Assert.Equal(i, text.IndexAt(tap));
        }
    }

    static string GetVisibleText(TextLayout text) => string.Join('|', text.Lines.Select(text.TextOf));
}
