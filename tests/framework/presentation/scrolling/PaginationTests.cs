using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>
/// Scrolls through 60 rows that are 100 units high, in a viewport of 500 units. Each row is a page. One pixel is one unit. The tests begin at row 20.
/// </summary>
public sealed class PaginationTests : IDisposable
{
    const int RowCount = 60;
    const float RowHeight = 100;

    readonly TestScreen screen = new();
    readonly ScrollAgent agent;
    readonly ScrollAgentPaginationController pages;

    public PaginationTests()
    {
        var view = screen.Add(100, 100, 300, 500);
        view.Add<TouchArea>();
        var content = view.CreateChild("Content", isRect: true).GetOrCreateRect();
        // 200 units more than the rows need at either end, so that the first and the last row can get to the middle of the viewport.
        content.SizeDelta = new(300, RowCount * RowHeight + 2 * 200);
        var grid = content.Object.CreateChild("Grid", isRect: true).GetOrCreateRect();
        grid.SizeDelta = new(300, RowCount * RowHeight);
        var container = screen.Test.Scene.Container;
        container.Bind<UIRect>().ToInstance((UIRect)view.Transform).Id("viewport");
        container.Bind<UIRect>().ToInstance(content).Id("content");
        container.Bind<UIRect>().ToInstance(grid).Id("gridcontent");
        container.Bind<IScrollAgentConfigurationService>().ToInstance(
            new ScrollAgentConfigurationService { PermitHorizontalLock = true, TranslationDeceleration = 800 });
        container.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
        container.Bind<ScrollAgentPaginationController, IPaginationService>().ToNewComponentOn(view).Single();
        container.Bind<ScrollAgent>().ToNewComponentOn(view).Single();
        agent = container.Resolve<ScrollAgent>();
        pages = container.Resolve<ScrollAgentPaginationController>();
        pages.Initialize();
        pages.Reconfigure(new(RowCount));
        pages.SetActiveRow(20, snapTo: true);
    }

    /// <summary>The row in the middle of the viewport; whole if it is exactly there. The agent's position counts up from the middle of all rows.</summary>
    float RowInMiddle => (RowCount - 1) / 2f - agent.FramePosition.Current.Y / RowHeight;

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_flick_slows_down_until_a_row_is_in_the_middle()
    {
        float speed = Flick(from: 500, to: 200);
        float maxRowsPerFrame = speed / screen.FramesPerSecond / RowHeight + .001f;
        float previousRow = RowInMiddle;
        for (int i = 0; i < 240; i++)
        {
            screen.Step();
            Assert.InRange(RowInMiddle - previousRow, 0, maxRowsPerFrame);
            previousRow = RowInMiddle;
        }
        Assert.InRange(pages.ActiveRow.Current, 40, 58);
        Assert.Equal(pages.ActiveRow.Current, RowInMiddle, .001f);
    }

    [Fact]
    public void A_tap_stops_scrolling_rows_at_the_nearest_one()
    {
        Flick(from: 500, to: 200);
        screen.Step(30);
        float rowAtTap = RowInMiddle;
        screen.Tap(250, 300);
        screen.Step(60);

        Assert.Equal(MathF.Round(rowAtTap), RowInMiddle, .001f);
    }

    [Fact]
    public void The_mouse_wheel_turns_a_row_per_notch_even_if_a_frame_has_several_or_a_fraction()
    {
        foreach (float notches in new[] { -.5f, -.5f, -2 }) screen.Scroll(250, 300, notches);
        Assert.Equal(23, pages.ActiveRow.Current);
    }

    [Fact]
    public void Without_multipage_skips_a_flick_turns_only_one_page()
    {
        pages.Reconfigure(new(RowCount, allowMultipageSkips: false));
        Flick(from: 400, to: 360);
        screen.Step(120);

        Assert.Equal(21, RowInMiddle, .001f);
    }

    /// <summary>
    /// Drags by 90 units, of which 10 are the drag threshold. The middle of the viewport is then 0.3 rows inside the next row. With a buffer of 1,
    /// it would have to reach the middle of that row.
    /// </summary>
    [Theory]
    [InlineData(0, 21)]
    [InlineData(1, 20)]
    public void A_drag_turns_the_page_only_if_it_exceeds_the_page_turn_buffer(float buffer, int expectedRow)
    {
        pages.Reconfigure(new(RowCount, normalizedPageTurnBuffer: buffer));
        // The finger stays down: the page turns during the drag.
        screen.Drag((250, 400), (250, 310), frames: 20);

        Assert.Equal(expectedRow, pages.ActiveRow.Current);
    }

    [Fact]
    public void Selecting_a_missing_row_selects_row_0_and_removing_the_active_row_selects_the_last_one()
    {
        // Rows count from 0, so there is no row 60. Row 0 becomes active, but the view doesn't jump there.
        pages.SetActiveRow(RowCount, snapTo: true);
        Assert.Equal(0, pages.ActiveRow.Current);
        Assert.Equal(20, RowInMiddle);

        int reconfigureCount = 0;
        pages.OnReconfigure += () => reconfigureCount++;
        pages.SetActiveRow(58);
        pages.Reconfigure(new(rows: 5));
        Assert.Equal(4, pages.ActiveRow.Current);
        Assert.Equal(1, reconfigureCount);

        // Null makes the whole content a single page.
        pages.Reconfigure(null);
        Assert.Equal(1, pages.TotalRows);
        Assert.Equal(0, pages.ActiveRow.Current);
    }

    /// <summary>Moves a finger quickly upwards and lifts it. Returns the speed at which the rows then move, in units per second.</summary>
    float Flick(float from, float to)
    {
        screen.Drag((250, from), (250, to), frames: 8);
        screen.Touch(TouchPhase.Ended, 250, to);
        return agent.TranslateVelocity.Length();
    }
}
