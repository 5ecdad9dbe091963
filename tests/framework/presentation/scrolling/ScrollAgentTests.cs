using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>Scrolls content of 3000 x 4000 units in a viewport of 1000 x 1000 units near the upper left corner. One pixel is one unit.</summary>
public sealed class ScrollAgentTests : IDisposable
{
    const float Left = 60, Top = 100, Size = 1000;

    readonly TestScreen screen = new();
    readonly ScrollAgentConfigurationService config = new() { TranslationDeceleration = 4000 };
    readonly UIRect viewport, content;
    readonly ScrollAgent agent;

    public ScrollAgentTests()
    {
        var view = screen.Add(Left, Top, Size, Size);
        view.Add<TouchArea>();
        viewport = (UIRect)view.Transform;
        content = view.CreateChild("Content", isRect: true).GetOrCreateRect();
        content.SizeDelta = new(3000, 4000);
        var container = screen.Test.Scene.Container;
        container.Bind<UIRect>().ToInstance(viewport).Id("viewport");
        container.Bind<UIRect>().ToInstance(content).Id("content");
        container.Bind<float>().ToInstance(4).Id("maxMagnification");
        container.Bind<IScrollAgentConfigurationService>().ToInstance(config);
        container.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
        container.Bind<ScrollAgent>().ToNewComponentOn(view).Single();
        agent = container.Resolve<ScrollAgent>();
        container.Instantiator.AddComponent<ScrollAgentUIController>(view);
        container.Instantiator.AddComponent<ScrollAgentMouseWheelController>(view);
        screen.Step();
    }

    Vector2 Position => agent.FramePosition.Current;

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Scrolled_content_follows_the_finger()
    {
        agent.AdjustMagnification(2);
        DragAndHold((500, 500), (700, 600));

        // The first ten pixels were needed to tell the drag from a tap.
        AssertNear(new(-100, 50), Position, 5.1f);
        Assert.Equal(-Position * 2, new(content.LocalPosition.X, content.LocalPosition.Y));
    }

    [Fact]
    public void Pinched_content_stays_between_the_two_fingers()
    {
        screen.Drag((400, 500), (400, 520), 2);
        screen.Touch(TouchPhase.Began, 600, 520, finger: 1);
        screen.Touch(TouchPhase.Moved, 600, 540, finger: 1);
        var contentPoint = PointUnder(500, 530);
        float distance = Vector2.Distance(new(400, 520), new(600, 540));
        screen.Touch(TouchPhase.Moved, 300, 600);
        screen.Touch(TouchPhase.Moved, 800, 650, finger: 1);

        Assert.True(agent.IsPinching.Current);
        Assert.Equal(Vector2.Distance(new(300, 600), new(800, 650)) / distance, agent.Magnification.Current, .02f);
        AssertNear(contentPoint, PointUnder(550, 625), 1);

        // The content doesn't jump when a finger is lifted or added, even while it is stretched beyond its maximum size.
        screen.Touch(TouchPhase.Moved, 980, 1000, finger: 1);
        screen.Touch(TouchPhase.Moved, 100, 120);
        var (magnification, position) = (agent.Magnification.Current, Position);
        Assert.True(magnification > 4);
        screen.Touch(TouchPhase.Ended, 980, 1000, finger: 1);
        screen.Touch(TouchPhase.Began, 800, 800, finger: 1);
        screen.Touch(TouchPhase.Moved, 800, 830, finger: 1);
        Assert.Equal(magnification, agent.Magnification.Current, .1f);
        AssertNear(position, Position, 3);
    }

    [Fact]
    public void Content_dragged_beyond_its_edge_resists_and_springs_back()
    {
        agent.FocusOn(new(1000, 0));
        DragAndHold((900, 500), (500, 500));
        float first = Position.X - 1000;
        DragTo((500, 500), (100, 500));
        float second = Position.X - 1000;
        Assert.True(first is > 100 and < 300 && second > first && second - first < first);

        screen.Touch(TouchPhase.Ended, 100, 500);
        float before = Position.X;
        for (int i = 0; i < 60; i++)
        {
            screen.Step();
            Assert.True(Position.X <= before);
            before = Position.X;
        }
        Assert.Equal(1000, Position.X);
    }

    [Theory]
    [InlineData(0, 600)]        // 600 pixels in 10 frames are 3600 units per second, enough for 1620 more units
    [InlineData(12, 0)]
    public void A_flick_glides_on_but_not_if_the_finger_rests_before_it_is_lifted(int restingFrames, float minimum)
    {
        agent.FocusOn(new(0, 1500));
        var restingPositions = new List<Vector2>();
        agent.OnPlayerReleasedDrag += restingPositions.Add;
        screen.Drag((500, 900), (500, 300), 10);
        screen.Step(restingFrames);
        float releasePosition = Position.Y;
        screen.Touch(TouchPhase.Ended, 500, 300);
        screen.Step(120);

        Assert.InRange(releasePosition - Position.Y, minimum, minimum == 0 ? 0 : 1700);
        AssertNear(restingPositions[0], Position, 2);
    }

    [Fact]
    public void A_flick_is_equally_fast_after_a_slow_frame()
    {
        Assert.InRange(GetFlickSpeed(firstFrame: .25) / GetFlickSpeed(firstFrame: 1 / 60d), .8f, 1.2f);

        float GetFlickSpeed(double firstFrame)
        {
            agent.FocusOn(Vector2.Zero);
            float speed = 0;
            agent.OnPlayerReleasedDrag += _ => speed = agent.TranslateVelocity.Y;
            new FingerTracker().Flick(screen.World, new(500, 1500), new(500, 1800), firstFrame, 1 / 60d);
            return speed;
        }
    }

    [Fact]
    public void Stopping_gliding_content_with_a_finger_causes_neither_false_nor_lost_clicks()
    {
        var clicks = new List<ScrollAgentClickResult>();
        agent.OnClick += click =>
        {
            if (click.ResultType == ScrollAgentClickResultType.PointerClick) clicks.Add(click);
        };
        screen.Drag((500, 900), (500, 500), 6);
        screen.Touch(TouchPhase.Ended, 500, 500);
        DragAndHold((500, 500), (500, 800));
        DragTo((500, 800), (500, 500));
        screen.Touch(TouchPhase.Ended, 500, 500);
        Assert.Empty(clicks);

        screen.Drag((500, 900), (500, 500), 6);
        screen.Touch(TouchPhase.Ended, 500, 500);
        screen.Step(5);
        screen.Touch(TouchPhase.Began, 500, 500);
        var stoppedPosition = Position;
        screen.Step(5);
        screen.Touch(TouchPhase.Ended, 500, 500);
        screen.Step(5);
        Assert.Equal(stoppedPosition, Position);

        screen.Tap(502, 500);
        screen.Tap(502, 500);
        Assert.Equal([false, true, false], clicks.Select(click => click.IsDoubleClick));
    }

    [Fact]
    public void A_drag_while_time_is_paused_does_not_result_in_an_infinite_speed()
    {
        screen.World.Time.Scale = 0;
        screen.Drag((500, 900), (500, 500), 6);
        screen.Touch(TouchPhase.Ended, 500, 500);
        screen.World.Time.Scale = 1;
        screen.Step(5);

        Assert.Equal(Vector2.Zero, agent.TranslateVelocity);
        Assert.Equal(-390, Position.Y, 1f);
    }

    [Fact]
    public void The_mouse_wheel_zooms_in_steps_around_the_mouse_pointer()
    {
        agent.AdjustMagnification(0);
        Assert.Equal(1 / 3f, agent.Magnification.Current, .001f);
        var contentPoint = PointUnder(800, 300);
        screen.Scroll(800, 300, .5f);
        screen.Step(60);
        Assert.Equal(1 / 3f, agent.Magnification.Current, .001f);

        screen.Scroll(800, 300, .5f);
        screen.Scroll(800, 300, 1);
        screen.Step(60);
        Assert.Equal(1 / 3f + (4 - 1 / 3f) * 4 / 81, agent.Magnification.Current, .001f);
        AssertNear(contentPoint, PointUnder(800, 300), 2);

        screen.Scroll(800, 300, 1);
        screen.Scroll(800, 300, -1);
        screen.Scroll(800, 300, -1);
        screen.Scroll(800, 300, -1);
        screen.Scroll(800, 300, -1);
        screen.Step(60);
        Assert.Equal(1 / 3f, agent.Magnification.Current, .001f);
    }

    [Fact]
    public void Content_does_not_move_in_a_locked_direction_or_while_panning_is_not_permitted()
    {
        config.PermitHorizontalLock = true;
        DragAndHold((500, 500), (800, 700));
        Assert.Equal(0, Position.X);
        Assert.Equal(200, Position.Y, 11f);
        screen.Touch(TouchPhase.Ended, 800, 700);
        screen.Step(60);

        var before = Position;
        config.PermitPanning = false;
        DragAndHold((500, 500), (500, 700));
        Assert.Equal(before, Position);
    }

    void DragAndHold((float X, float Y) from, (float X, float Y) to)
    {
        screen.Drag(from, to, 20);
        screen.Step();
    }

    void DragTo((float X, float Y) from, (float X, float Y) to)
    {
        for (int i = 1; i <= 20; i++) screen.Touch(TouchPhase.Moved, from.X + (to.X - from.X) * i / 20, from.Y + (to.Y - from.Y) * i / 20);
    }

    Vector2 PointUnder(float x, float y)
    {
        var point = content.LocalPoint(new(x, TestScreen.Height - y), Camera.Main!);
        return point!.Value;
    }

    static void AssertNear(Vector2 expected, Vector2 actual, float tolerance) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{expected} - {actual}");
}
