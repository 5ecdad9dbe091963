using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public sealed class ButtonTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly Button button;
    readonly List<SelectableState> states = [];
    int clicks;

    public ButtonTests()
    {
        var node = screen.Add(100, 100, 200, 100);
        node.Add<Image>();
        button = node.Add<Button>();
        button.OnClick += () => clicks++;
        button.OnStateChanged += states.Add;
        screen.Step();
    }

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_tap_clicks_within_its_frame_and_the_button_gives_way_and_returns()
    {
        screen.Touch(TouchPhase.Began, 150, 150);
        Assert.Equal(SelectableState.Pressed, button.State);
        screen.Step(5);
        Assert.Equal(.96f, button.Transform.LocalScale.X, .001f);

        screen.Touch(TouchPhase.Ended, 150, 150);
        Assert.Equal(1, clicks);
        screen.Step(20);
        Assert.Equal(1, button.Transform.LocalScale.X);
        Assert.Equal([SelectableState.Highlighted, SelectableState.Pressed, SelectableState.Highlighted, SelectableState.Normal], states);
    }

    [Fact]
    public void A_finger_that_slides_off_does_not_click()
    {
        screen.Touch(TouchPhase.Began, 150, 150);
        screen.Touch(TouchPhase.Moved, 600, 150);
        Assert.Equal(SelectableState.Normal, button.State);
        screen.Touch(TouchPhase.Ended, 600, 150);
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void Two_fingers_at_once_are_one_tap()
    {
        screen.Touch(TouchPhase.Began, 120, 150);
        screen.Touch(TouchPhase.Began, 180, 150, finger: 1);
        screen.Touch(TouchPhase.Ended, 120, 150);
        screen.Touch(TouchPhase.Ended, 180, 150, finger: 1);
        Assert.Equal(1, clicks);
        screen.Tap(150, 150);
        Assert.Equal(2, clicks);
    }

    [Theory]
    [InlineData("own")]
    [InlineData("group")]
    public void Switched_off_by_itself_or_by_a_group_it_does_nothing_when_tapped(string by)
    {
        var place = button.Transform.LocalPosition;
        if (by == "own") button.Interactable = false;
        else screen.Canvas.Add<CanvasGroup>(group => group.Interactable = false);
        screen.Step();
        Assert.Equal(SelectableState.Disabled, button.State);

        screen.Tap(150, 150);
        screen.Step(2);
        Assert.Equal(0, clicks);
        Assert.Equal(by == "own", button.Transform.LocalPosition != place);
        screen.Step(30);
        Assert.Equal(place, button.Transform.LocalPosition);

        button.Click();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Listeners_may_rebuild_the_list_of_listeners_during_the_click()
    {
        button.OnClick += Once;
        screen.Tap(150, 150);
        screen.Tap(150, 150);
        Assert.Equal(1 + 10 + 1 + 100, clicks);

        void Once()
        {
            clicks += 10;
            button.OnClick -= Once;
            button.OnClick += () => clicks += 100;
        }
    }

    [Fact]
    public void Of_grouped_toggles_one_is_on_and_changes_are_told_once()
    {
        var group = screen.Canvas.Add<ToggleGroup>();
        var told = new List<string>();
        var (first, second) = (Add("first", 400), Add("second", 600));
        first.IsOn = true;
        told.Clear();

        screen.Tap(150, 650);
        screen.Tap(150, 650);
        Assert.Equal((false, true, second), (first.IsOn, second.IsOn, group.Current));
        Assert.Equal(["first False", "second True"], told);

        Toggle Add(string name, float y)
        {
            var node = screen.Add(100, y, 200, 100);
            node.Add<Image>();
            var toggle = node.Add<Toggle>(toggle => toggle.Group = group);
            toggle.OnChanged += on => told.Add($"{name} {on}");
            return toggle;
        }
    }

    [Fact]
    public void A_slider_follows_the_finger_in_whole_steps()
    {
        var node = screen.Add(100, 400, 400, 60);
        node.Add<Image>();
        var knob = screen.Add(0, 0, 60, 60, node);
        var slider = node.Add<Slider>(slider => (slider.Knob, slider.Max, slider.WholeNumbers, slider.Value) = ((UIRect)knob.Transform, 4, true, 3));
        var values = new List<float>();
        slider.OnChanged += values.Add;
        Assert.Equal(3, slider.Value);

        screen.Drag(new(110, 430), new(900, 430), frames: 1);
        Assert.Equal([0, 4], values);
        Assert.Equal(200, knob.Transform.LocalPosition.X, .01f);
    }
}
