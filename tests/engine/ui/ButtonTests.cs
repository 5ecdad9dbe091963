/*
 * Sends touches to a button of 200 × 100 at (100, 100) and checks its clicks, states and
 * movements. The constructor connects two handlers, one that counts in clicks and one that appends
 * to states, and the tests compare these after simulated touches. Step lets frames pass, which the
 * animations for pressing and shaking need to finish.
 */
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
    public void A_tap_clicks_in_the_same_frame_and_the_button_shrinks_while_it_is_pressed()
    {
        screen.Touch(TouchPhase.Began, 150, 150);
        Assert.Equal(SelectableState.Pressed, button.State);
        screen.Step(5);
        const float PressedScale = .96f;
        Assert.Equal(PressedScale, button.Transform.LocalScale.X, .001f);

        screen.Touch(TouchPhase.Ended, 150, 150);
        Assert.Equal(1, clicks);
        screen.Step(20);
        // There is no tolerance here, so the animation has to end at exactly 1 within the 20
        // frames.
        Assert.Equal(1, button.Transform.LocalScale.X);
        // The finger enters the button before it presses it, and leaves it after the release.
        Assert.Equal([SelectableState.Highlighted, SelectableState.Pressed, SelectableState.Highlighted, SelectableState.Normal], states);
    }

    [Fact]
    public void A_finger_that_slides_off_a_button_does_not_click_it()
    {
        screen.Touch(TouchPhase.Began, 150, 150);
        // The button ends at x = 300, so the finger is now outside.
        screen.Touch(TouchPhase.Moved, 600, 150);
        Assert.Equal(SelectableState.Normal, button.State);
        screen.Touch(TouchPhase.Ended, 600, 150);
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void Two_fingers_on_a_button_at_once_count_as_one_click()
    {
        screen.Touch(TouchPhase.Began, 120, 150);
        screen.Touch(TouchPhase.Began, 180, 150, finger: 1);
        screen.Touch(TouchPhase.Ended, 120, 150);
        screen.Touch(TouchPhase.Ended, 180, 150, finger: 1);
        Assert.Equal(1, clicks);
        // This tap counts only if the button has let go of both earlier fingers.
        screen.Tap(150, 150);
        Assert.Equal(2, clicks);
    }

    [Theory]
    [InlineData("own")]
    [InlineData("group")]
    public void A_tap_only_shakes_a_disabled_button_and_does_nothing_if_its_group_is_disabled(string disabledBy)
    {
        var position = button.Transform.LocalPosition;
        if (disabledBy == "own") button.Interactable = false;
        else screen.Canvas.Add<CanvasGroup>(group => group.Interactable = false);
        screen.Step();
        Assert.Equal(SelectableState.Disabled, button.State);

        screen.Tap(150, 150);
        screen.Step(2);
        Assert.Equal(0, clicks);
        // Two frames into the shake, the button is off its place if it is disabled itself. Under a
        // disabled group it has not moved.
        Assert.Equal(disabledBy == "own", button.Transform.LocalPosition != position);
        screen.Step(30);
        Assert.Equal(position, button.Transform.LocalPosition);

        // Code can trigger a disabled button.
        button.Click();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Click_handlers_may_add_and_remove_handlers_during_the_click()
    {
        button.OnClick += Once;
        screen.Tap(150, 150);
        screen.Tap(150, 150);
        // Each tap adds 1, the first one also calls Once, and the second one the handler that Once has added.
        Assert.Equal(1 + 10 + 1 + 100, clicks);

        void Once()
        {
            clicks += 10;
            button.OnClick -= Once;
            // This handler must not run in the click that adds it. The first tap thus makes 11 and
            // the second 101, together 112 instead of 212.
            button.OnClick += () => clicks += 100;
        }
    }
}
