namespace Vell.Engine.Tests;

public class MacScrollTests
{
    [Fact]
    public void On_macOS_100_pixels_on_a_touchpad_count_as_one_notch_of_a_mouse_wheel()
    {
        var scroll = new MacScroll();
        // A tenth for each pixel. Some events happen to be whole numbers, like those of a mouse.
        float[] swipe = [.4f, 3, 5.6f, 1];
        Assert.Equal(1, swipe.Select((reported, frame) => scroll.ToNotches(new(0, reported), time: 1000 + (uint)frame * 16).Y).Sum(), .001f);
        Assert.Equal(new(0, 2), scroll.ToNotches(new(0, 2), time: 3000));
    }
}
