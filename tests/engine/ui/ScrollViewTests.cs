/*
 * Simulates drags, flicks, taps and the mouse wheel on a ScrollView and checks where its content
 * ends up. The constructor builds the view with its content and runs a frame. Drag leaves the
 * finger down, so a test can look at the running drag before it lifts the finger with
 * TouchPhase.Ended. Step then runs the frames for gliding and springing back. Two measures
 * describe the result: VerticalPosition as a share of the 2000 units that can be scrolled, and
 * ScrolledDistance in units.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

/// <summary>
/// Tests a view of 1000 × 1000 units in the upper left corner of the screen, whose content is 3000 units high. Its vertical position is 1 at
/// the top of the content and 0 at the bottom. The positions of touches count from the upper left corner of the screen, but those passed to a
/// <see cref="FingerTracker"/> from the lower left one.
/// </summary>
public sealed class ScrollViewTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly ScrollView scroll;
    readonly UIRect content;

    public ScrollViewTests()
    {
        var view = screen.Add(0, 0, 1000, 1000);
        view.Add<TouchArea>();
        view.Add<RectMask>();
        content = (UIRect)screen.Add(0, 0, 1000, 3000, view).Transform;
        content.Pivot = new(.5f, 1);
        // The pivot at the top centre makes LocalPosition.Y the height of the content's top edge,
        // which ScrolledDistance relies on.
        content.AnchoredPosition = new(500, 0);
        scroll = view.Add<ScrollView>(scroll => scroll.Content = content);
        screen.Step();
    }

    public void Dispose() => screen.Dispose();

    /// <summary>
    /// How far the content has moved up from its start, in units. At the start, its top is at the upper edge of the view, 500 above the centre.
    /// </summary>
    float ScrolledDistance => content.LocalPosition.Y - 500;

    [Fact]
    public void A_scroll_view_follows_the_finger_glides_on_and_stops_within_its_content()
    {
        Assert.Equal(1, scroll.VerticalPosition);
        screen.Drag(new(500, 800), new(500, 600));
        Assert.True(scroll.IsDragging);
        Assert.Equal(200 - 10, ScrolledDistance, .01f);    // 10 is the drag threshold

        screen.Touch(TouchPhase.Ended, 500, 600);
        screen.Step(600);
        // The drag accounts for 190 units, so at least 110 come from gliding. The end is at 3000 -
        // 1000 = 2000.
        Assert.InRange(ScrolledDistance, 300, 2000);
        Assert.Equal(Vector2.Zero, scroll.Velocity);
    }

    [Theory]
    [InlineData(1 / 20d, 1 / 20d)]
    [InlineData(.25, 1 / 60d)]
    public void A_flick_scrolls_equally_fast_at_low_frame_rates_and_after_a_slow_frame(double firstFrame, double otherFrames)
    {
        const double UsualFrame = 1 / 60d;
        Assert.InRange(GetFlickVelocity(firstFrame, otherFrames) / GetFlickVelocity(UsualFrame, UsualFrame), .8f, 1.2f);

        float GetFlickVelocity(double firstFrame, double otherFrames)
        {
            // Both flicks are measured in the same view, so each has to start from the top and at
            // rest.
            scroll.VerticalPosition = 1;
            scroll.StopMovement();
            new FingerTracker().Flick(screen.World, from: new(500, 1500), to: new(500, 1800), firstFrame, otherFrames);
            return scroll.Velocity.Y;
        }
    }

    [Fact]
    public void A_flick_that_is_over_before_the_next_frame_still_scrolls_the_view()
    {
        screen.Fingers.Down(0, new(500, 1500));
        screen.Fingers.Up(0, new(500, 1800));
        screen.Step(120);
        // The finger moves 300 units, so a distance of 500 or more needs gliding.
        Assert.InRange(ScrolledDistance, 500, 1999);
    }

    [Fact]
    public void A_short_and_slow_flick_does_not_count_as_a_resting_finger()
    {
        screen.Drag(new(500, 900), new(500, 870));
        Assert.InRange(scroll.Velocity.Y, 140, 300);
    }

    [Fact]
    public void Content_stays_where_the_finger_has_stopped_even_if_the_finger_slips()
    {
        screen.FramesPerSecond = 144;
        screen.Drag(new(500, 900), new(500, 300), frames: 15);
        // The finger slips by 2 units three times, with four frames of rest before each. The
        // content may follow, but no velocity for gliding may remain.
        for (int slip = 2; slip <= 6; slip += 2)
        {
            screen.Step(4);
            screen.Touch(TouchPhase.Moved, 500, 300 - slip);
        }
        // Taken after the slips, so that only a movement after the release makes the test fail.
        float distance = ScrolledDistance;
        screen.Touch(TouchPhase.Ended, 500, 294);
        screen.Step(60);
        Assert.Equal(distance, ScrolledDistance);
    }

    [Fact]
    public void A_long_frame_does_not_carry_the_content_far_beyond_its_end()
    {
        scroll.Velocity = new(0, -4000);
        // At 4000 units per second, a frame of a quarter second would carry the content 1000 units
        // beyond its start, which is a position of 1.5. Allowed are 100 units, or 1.05.
        screen.World.Frame(.25);
        Assert.InRange(scroll.VerticalPosition, 1, 1.05f);
    }

    [Fact]
    public void Content_pulled_beyond_its_end_resists_and_springs_back()
    {
        screen.Drag(new(500, 100), new(500, 900));
        // The finger moves 790 units past the threshold, which would be a position of about 1.4
        // without resistance.
        Assert.InRange(scroll.VerticalPosition, 1.05f, 1.2f);
        screen.Touch(TouchPhase.Ended, 500, 900);
        screen.Step(60);
        Assert.Equal(1, scroll.VerticalPosition, .0001f);
    }

    [Fact]
    public void A_tap_on_a_gliding_list_stops_it_and_presses_nothing()
    {
        var row = screen.Add(0, 0, 1000, 3000, content.Object);
        row.Add<TouchArea>();
        int clicks = 0;
        row.Add<Button>().OnClick += () => clicks++;

        screen.Drag(new(500, 800), new(500, 500));
        screen.Touch(TouchPhase.Ended, 500, 500);
        screen.Tap(500, 500);
        Assert.Equal((0, Vector2.Zero), (clicks, scroll.Velocity));
        // The list is at rest now, so the same tap reaches the button.
        screen.Tap(500, 500);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_swipe_that_is_over_before_the_next_frame_presses_nothing()
    {
        var row = screen.Add(0, 0, 1000, 3000, content.Object);
        row.Add<TouchArea>();
        int clicks = 0;
        row.Add<Button>().OnClick += () => clicks++;

        // The button covers the whole content and is under the finger at both points, so only the
        // distance tells the swipe from a tap.
        screen.Fingers.Down(0, new(500, 1700));
        screen.Fingers.Up(0, new(500, 1500));
        screen.Step(2);
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void The_scroll_position_can_be_set_and_the_mouse_wheel_moves_it_as_far_as_the_end()
    {
        scroll.VerticalPosition = .5f;
        Assert.Equal(1000, ScrolledDistance, .01f);
        for (int i = 0; i < 20; i++) screen.Scroll(500, 500, notches: -1);
        screen.Step(120);
        Assert.Equal(0, scroll.VerticalPosition, .0001f);
    }

    [Fact]
    public void A_drag_across_the_direction_of_a_nested_scroll_view_moves_the_outer_one()
    {
        var row = screen.Add(0, 0, 1000, 300, content.Object);
        row.Add<TouchArea>();
        var cards = screen.Add(0, 0, 2000, 300, row);
        row.Add<ScrollView>(inner => (inner.Content, inner.Horizontal, inner.Vertical) = ((UIRect)cards.Transform, true, false));

        screen.Drag(new(500, 250), new(500, 50));
        screen.Touch(TouchPhase.Ended, 500, 50);
        Assert.True(scroll.VerticalPosition < 1);
    }

    [Fact]
    public void A_long_list_reuses_a_few_rows_and_shows_the_right_entries()
    {
        const int EntryCount = 1000, RowHeight = 100;
        var rowTemplate = screen.Add(0, 0, 1000, RowHeight, content.Object);
        var templateLabel = rowTemplate.Add<Label>();
        var list = content.Object.Add<RowList>(list => list.Row = rowTemplate);
        var tappedEntries = new List<int>();
        // A row shows different entries over time, so its handler asks for the index when it is
        // tapped instead of keeping one from prepare.
        list.Show(EntryCount,
            fill: (row, index) => row.Get<Label>()!.Text = $"Row {index}",
            prepare: row => row.Add<Button>().OnClick += () => tappedEntries.Add(list.IndexOf(row)));
        Assert.Equal(EntryCount * RowHeight, content.Rect.Height);

        scroll.VerticalPosition = 0;
        screen.Step();
        // Ten rows are visible at a time.
        Assert.InRange(content.ChildCount, 10, 14);
        // At the bottom the view shows the entries 990 to 999, and 950 lies in the last of them.
        screen.Tap(500, 950);
        Assert.Equal([999], tappedEntries);
        var lastRow = list.Object.Transform.Children.Select(child => child.Object).Single(row => list.IndexOf(row) == 999);
        Assert.Equal("Row 999", lastRow.Get<Label>()!.Text);
        // The template is itself one of the rows.
        Assert.True(templateLabel.IsAlive());
    }
}
