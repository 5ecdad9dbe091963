/*
 * Draws text layouts into a DrawList, rasterizes that on a SoftwareCanvas and checks the resulting
 * pixels. The typography and the draw list are shared by the methods of a test, so the list has to
 * be cleared before a second text is drawn. One test leaves the canvas out and measures the memory
 * that changing and drawing a text takes.
 */
using Vell.Art;
using Vell.Engine.Testing;

namespace Vell.Engine.Tests;

public class TextDrawingTests
{
    readonly Typography typography = TestFonts.Open();
    readonly DrawList list = new();

    [Fact]
    public void Text_that_does_not_move_is_aligned_to_whole_pixels()
    {
        using var canvas = new SoftwareCanvas(100, 60, Color.Black);
        var text = new TextLayout(typography) { Text = "I", Style = TextStyle.Display(93) with { Outline = 0, Shadow = 0 }, Box = new(-50, -50, 100, 100) };

        // At half scale the offset comes to 50.185 by 30.595 pixels. Without alignment to the
        // grid, the edges of the letter would fall between pixels and leave grey values in the
        // column.
        text.Draw(list, Matrix.CreateTranslation(100.37f, 61.19f, 0), Color.White, new PixelGrid(Scale: .5f));
        canvas.Draw(list, canvas.ViewForScale(.5f));

        // A capital letter of this size is 33 pixels high.
        var column = Enumerable.Range(0, 60).Select(y => canvas.PixelAt(50, y).R).ToList();
        Assert.Equal(33, column.Count(value => value == 1));
        Assert.All(column, value => Assert.True(value is 0 or 1, $"blurred: {value}"));
    }

    [Fact]
    public void The_outline_of_fading_text_does_not_show_through_its_letters()
    {
        using var canvas = new SoftwareCanvas(100, 100, Color.White);
        var text = new TextLayout(typography) { Text = "I", Style = TextStyle.Display(100), Box = new(0, 0, 100, 100) };

        // If the black outline were blended beneath the letter, the pixel in the middle would be
        // .75: half black on white gives .5, and half white on that .75.
        text.Draw(list, Matrix.Identity, Color.White.WithAlpha(.5f), new PixelGrid(Scale: 1));
        canvas.Draw(list, canvas.ViewForScale());

        // The letter stays as white as the background, while the black outline beside it is half transparent.
        Assert.Equal(1, canvas.PixelAt(50, 50).R, .01f);
        Assert.Contains(Enumerable.Range(0, 100), x => canvas.PixelAt(x, 50).R < .6f);
    }

    [Fact]
    public void Text_stays_intact_when_the_glyph_atlas_is_full_and_starts_anew()
    {
        var smallTypography = TestFonts.Open(new GlyphAtlas(height: 64, maxHeight: 128));
        var text = CreateText("The first words", fontSize: 46);
        byte[] before = Render(text);

        // Glyphs of so many sizes don't fit into the atlas together.
        for (int fontSize = 20; fontSize < 60; fontSize++) Render(CreateText("0123456789 abcdefg", fontSize));

        AssertLooksAsBefore();
        // The atlas has grown from its initial height of 64 but kept to its limit.
        Assert.InRange(smallTypography.Atlas.Texture.Height, 65, 128);

        // After the reset, the glyphs of another text take up the atlas first, so the old layout
        // must not rely on its earlier places there.
        smallTypography.Atlas.Reset();
        Render(CreateText("Another screen", fontSize: 30));
        AssertLooksAsBefore();

        TextLayout CreateText(string words, int fontSize) =>
            new(smallTypography) { Text = words, Style = TextStyle.Display(fontSize), Box = new(0, 0, 600, 60) };

        void AssertLooksAsBefore() => Assert.All(before.Zip(Render(text)), pair => Assert.InRange(pair.First - pair.Second, -2, 2));
    }

    [Fact]
    public void Changing_and_drawing_text_allocates_no_memory_after_a_warm_up()
    {
        string[] texts = ["<color=#FF0000>12</color> 480", "<s>12</s> 481"];
        var text = new TextLayout(typography) { Style = TextStyle.Display(46), Box = new(0, 0, 300, 60) };
        // Four frames cover each pair of text and offset that the measured frames use, so what
        // these need for the first time is created here.
        for (int i = 0; i < 4; i++) ChangeAndDraw(i);

        Assert.Equal(0, Memory.AllocatedBy(() =>
        {
            for (int i = 0; i < 10; i++) ChangeAndDraw(i);
        }));

        void ChangeAndDraw(int frame)
        {
            list.Clear();
            text.Text = texts[frame % 2];
            text.Draw(list, Matrix.CreateTranslation(frame % 4, 0, 0), Color.White, new PixelGrid(Scale: 1));
        }
    }

    byte[] Render(TextLayout text)
    {
        using var canvas = new SoftwareCanvas(600, 60, Color.Black);
        list.Clear();
        text.Draw(list, Matrix.Identity, Color.White, new PixelGrid(Scale: 1));
        canvas.Draw(list, canvas.ViewForScale());
        return canvas.Pixels();
    }
}
