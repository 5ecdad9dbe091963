using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public class SliderTests
{
    [Fact]
    public void A_slider_follows_the_finger_in_whole_steps()
    {
        using var screen = new TestScreen();
        const float Width = 400;
        var node = screen.Add(100, 400, Width, 60);
        node.Add<Image>();
        var knob = screen.Add(0, 0, 60, 60, node);
        var slider = node.Add<Slider>(slider => (slider.Knob, slider.Max, slider.WholeNumbers, slider.Value) = ((UIRect)knob.Transform, 4, true, 3));
        var values = new List<float>();
        slider.OnChanged += values.Add;
        Assert.Equal(3, slider.Value);

        // From the left end to a point beyond the right one.
        screen.Drag(new(110, 430), new(900, 430), frames: 1);
        Assert.Equal([0, 4], values);
        // The knob's position counts from the middle.
        Assert.Equal(Width / 2, knob.Transform.LocalPosition.X, .01f);
    }
}
