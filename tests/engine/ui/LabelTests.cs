/*
 * Checks a Label inside a world with a camera and a canvas. The tests change properties of the
 * label, run one frame and look at its rectangle, its layout or the vertices drawn, so a change
 * has to take effect within that frame.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public sealed class LabelTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Label label;

    public LabelTests()
    {
        test.World.Screen = new(1125, 2202);
        test.Add<Camera>("Camera");
        var canvas = test.Add<Canvas>("Canvas");
        label = canvas.Object.CreateChild("Label", isRect: true).Add<Label>();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_size_of_a_label_follows_its_text_in_the_same_frame()
    {
        label.Object.Add<SizeFitter>(fitter => (fitter.FitsWidth, fitter.FitsHeight) = (true, true));
        label.Text = "One line";
        test.Step();
        var sizeOfOneLine = label.Rect.Rect.Size;

        label.Text = "One line\nand another, longer one";
        test.Step();
        Assert.True(label.Rect.Rect.Width > sizeOfOneLine.X * 2);
        Assert.Equal(sizeOfOneLine.Y * 2, label.Rect.Rect.Height, 1f);
        // The rectangle has grown with the text, so the layout had no reason to shrink it.
        Assert.Equal(1, label.Layout.Scale);
    }

    [Fact]
    public void Colour_tints_only_letters_alpha_fades_the_whole_label_and_upper_case_follows_the_language()
    {
        var frame = new RenderFrame();
        label.Style = TextStyle.Display(60);
        label.Color = new(1, 0, 0, .5f);
        label.Text = "i";
        label.UpperCase = true;
        // Turkish has a dotted capital İ, while the rules of most other languages would turn the i
        // into I.
        test.World.Typography.Culture = new("tr");
        test.World.Frame(.1, renderFrame: frame);

        Assert.Equal("İ", label.Layout.TextOf(label.Layout.Lines[0]));
        // The outline is drawn first and stays black, the letter follows.
        var vertices = frame[0].List.Vertices;
        // The outline takes only the alpha of .5 from the colour of the label.
        Assert.Equal(DrawList.Pack(Color.Black.WithAlpha(.5f)), vertices[0].Color);
        Assert.Equal(DrawList.Pack(new(1, 0, 0, .5f)), vertices[^1].Color);
    }
}
