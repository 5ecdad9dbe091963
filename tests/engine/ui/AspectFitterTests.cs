/*
 * Checks that an AspectFitter recomputes the size of its rectangle when the parent changes.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public class AspectFitterTests
{
    [Theory]
    [InlineData(AspectMode.CoverParent, 400, 200, 600, 300)]
    [InlineData(AspectMode.FitInParent, 200, 100, 200, 100)]
    public void A_rectangle_with_an_aspect_fitter_follows_a_parent_that_grows(AspectMode mode, float width, float height, float laterWidth, float laterHeight)
    {
        using var screen = new TestScreen();
        var parent = screen.Add(100, 100, 200, 200);
        var node = screen.Add(0, 0, 10, 10, parent);
        // The ratio 2 is width by height. In a parent of 200 × 200, covering takes 400 × 200 and
        // fitting 200 × 100. When the parent becomes 300 high, only the covering rectangle has to
        // grow, to 600 × 300.
        node.Add<AspectFitter>(fitter => (fitter.Mode, fitter.Ratio) = (mode, 2));
        var (rect, parentRect) = ((UIRect)node.Transform, (UIRect)parent.Transform);
        rect.AnchoredPosition = default;
        screen.Step();
        Assert.Equal(new(width, height), rect.Rect.Size);

        parentRect.SizeDelta = new(200, 300);
        screen.Step();
        Assert.Equal((new Vector2(laterWidth, laterHeight), parentRect.Position), (rect.Rect.Size, rect.Position));
    }
}
