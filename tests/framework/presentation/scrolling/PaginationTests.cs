using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>Scrolls through rows that are 100 units high, in a viewport of 500 units. One pixel is one unit.</summary>
public sealed class PaginationTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly ScrollAgent agent;
    readonly ScrollAgentPaginationController pages;

    public PaginationTests()
    {
        var view = screen.Add(100, 100, 300, 500);
        view.Add<TouchArea>();
        var content = view.CreateChild("Content", isRect: true).GetOrCreateRect();
        content.SizeDelta = new(300, 6400);
        var grid = content.Object.CreateChild("Grid", isRect: true).GetOrCreateRect();
        grid.SizeDelta = new(300, 6000);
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
        pages.Reconfigure(new(60));
        pages.SetActiveRow(20, snapTo: true);
    }

    float RowInMiddle => 29.5f - agent.FramePosition.Current.Y / 100;

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_flick_slows_down_until_a_row_is_in_the_middle()
    {
        float speed = Flick(from: 500, to: 200);
        float last = RowInMiddle;
        for (int i = 0; i < 240; i++)
        {
            screen.Step();
            Assert.InRange(RowInMiddle - last, 0, speed / 60 / 100 + .001f);
            last = RowInMiddle;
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
    public void Without_multipage_skips_a_flick_turns_only_one_page()
    {
        pages.Reconfigure(new(60, allowMultipageSkips: false));
        Flick(from: 400, to: 360);
        screen.Step(120);

        Assert.Equal(21, RowInMiddle, .001f);
    }

    /// <summary>Drags by 80 units, so that the middle of the viewport is 0.3 rows inside the next row.</summary>
    [Theory]
    [InlineData(0, 21)]
    [InlineData(1, 20)]
    public void A_drag_turns_the_page_only_if_it_exceeds_the_page_turn_buffer(float buffer, int row)
    {
        pages.Reconfigure(new(60, normalizedPageTurnBuffer: buffer));
        screen.Drag((250, 400), (250, 310), 20);

        Assert.Equal(row, pages.ActiveRow.Current);
    }

    [Fact]
    public void Selecting_a_missing_row_selects_row_0_and_removing_the_active_row_selects_the_last_one()
    {
        pages.SetActiveRow(60, snapTo: true);
        Assert.Equal((0, 20), (pages.ActiveRow.Current, RowInMiddle));

        int reconfigureCount = 0;
        pages.OnReconfigure += () => reconfigureCount++;
        pages.SetActiveRow(58);
        pages.Reconfigure(new(5));
        Assert.Equal((4, 1), (pages.ActiveRow.Current, reconfigureCount));
        pages.Reconfigure(null);
        Assert.Equal((1, 0), (pages.TotalRows, pages.ActiveRow.Current));
    }

    float Flick(float from, float to)
    {
        screen.Drag((250, from), (250, to), 8);
        screen.Touch(TouchPhase.Ended, 250, to);
        return agent.TranslateVelocity.Length();
    }
}
