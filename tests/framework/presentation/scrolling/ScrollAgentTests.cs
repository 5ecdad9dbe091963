using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>Scrolls content of 3000 x 4000 units in a viewport of 1000 x 1000 units near the upper left corner. One pixel is one unit.</summary>
public sealed class ScrollAgentTests : IDisposable
{
    const float Left = 60, Top = 100, Size = 1000, MaxMagnification = 4;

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
        container.Bind<float>().ToInstance(MaxMagnification).Id("maxMagnification");
        container.Bind<IScrollAgentConfigurationService>().ToInstance(config);
        container.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
        container.Bind<ScrollAgent>().ToNewComponentOn(view).Single();
        agent = container.Resolve<ScrollAgent>();
        container.Instantiator.AddComponent<ScrollAgentUIController>(view);
        container.Instantiator.AddComponent<ScrollAgentMouseWheelController>(view);
        screen.Step();
    }

    /// <summary>The point of the content in the middle of the viewport, counted from the content's centre.</summary>
    Vector2 Position => agent.FramePosition.Current;

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Scrolled_content_follows_the_finger()
    {
        agent.AdjustMagnification(2);
        DragAndHold((500, 500), (700, 600));

        // Magnified twice, 200 pixels are 100 units. The first ten pixels were needed to tell the drag from a tap.
        AssertNear(new(-100, 50), Position, 5.1f);
        Assert.Equal(-Position * 2, new(content.LocalPosition.X, content.LocalPosition.Y));
    }

    [Fact]
    public void Pinched_content_stays_between_the_two_fingers()
    {
        screen.Drag((400, 500), (400, 520), frames: 2);
        screen.Touch(TouchPhase.Began, 600, 520, finger: 1);
        screen.Touch(TouchPhase.Moved, 600, 540, finger: 1);
        // The point between the two fingers.
        var contentPoint = PointUnder(500, 530);
        float distanceBefore = Vector2.Distance(new(400, 520), new(600, 540));
        screen.Touch(TouchPhase.Moved, 300, 600);
        screen.Touch(TouchPhase.Moved, 800, 650, finger: 1);
        float distance = Vector2.Distance(new(300, 600), new(800, 650));

        Assert.True(agent.IsPinching.Current);
        Assert.Equal(distance / distanceBefore, agent.Magnification.Current, .02f);
        AssertNear(contentPoint, PointUnder(550, 625), 1);

        // The content doesn't jump when a finger is lifted or added, even while it is stretched beyond its maximum size.
        screen.Touch(TouchPhase.Moved, 980, 1000, finger: 1);
        screen.Touch(TouchPhase.Moved, 100, 120);
        var (magnification, position) = (agent.Magnification.Current, Position);
        Assert.True(magnification > MaxMagnification);
        screen.Touch(TouchPhase.Ended, 980, 1000, finger: 1);
        screen.Touch(TouchPhase.Began, 800, 800, finger: 1);
        screen.Touch(TouchPhase.Moved, 800, 830, finger: 1);
        Assert.Equal(magnification, agent.Magnification.Current, .1f);
        AssertNear(position, Position, 3);
    }

    [Fact]
    public void Content_dragged_beyond_its_edge_resists_and_springs_back()
    {
        const float RightmostPosition = 1000;
        agent.FocusOn(new(RightmostPosition, 0));
        DragAndHold((900, 500), (500, 500));
        float excess = Position.X - RightmostPosition;
        DragTo((500, 500), (100, 500));
        float greaterExcess = Position.X - RightmostPosition;
        // The finger moved by 400 pixels each time. The content follows it less and less.
        Assert.InRange(excess, 100, 300);
        Assert.InRange(greaterExcess - excess, 1, excess);

        screen.Touch(TouchPhase.Ended, 100, 500);
        float previousX = Position.X;
        for (int i = 0; i < 60; i++)
        {
            screen.Step();
            Assert.True(Position.X <= previousX);
            previousX = Position.X;
        }
        Assert.Equal(RightmostPosition, Position.X);
    }

    [Theory]
    [InlineData(0, 600)]        // 600 pixels in 10 frames are 3600 units per second, enough for 1620 more units
    [InlineData(12, 0)]
    public void A_flick_glides_on_but_not_if_the_finger_rests_before_it_is_lifted(int restingFrames, float minDistance)
    {
        agent.FocusOn(new(0, 1500));
        // The event passes the position at which the content will come to rest.
        var restingPositions = new List<Vector2>();
        agent.OnPlayerReleasedDrag += restingPositions.Add;
        screen.Drag((500, 900), (500, 300), frames: 10);
        screen.Step(restingFrames);
        float releasePosition = Position.Y;
        screen.Touch(TouchPhase.Ended, 500, 300);
        screen.Step(120);

        Assert.InRange(releasePosition - Position.Y, minDistance, minDistance == 0 ? 0 : 1700);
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
            // These positions count from the lower left corner of the screen, the others from the upper left one.
            new FingerTracker().Flick(screen.World, from: new(500, 1500), to: new(500, 1800), firstFrame, 1 / 60d);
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
        // A drag that ends where it began is no click.
        screen.Drag((500, 900), (500, 500));
        screen.Touch(TouchPhase.Ended, 500, 500);
        DragAndHold((500, 500), (500, 800));
        DragTo((500, 800), (500, 500));
        screen.Touch(TouchPhase.Ended, 500, 500);
        Assert.Empty(clicks);

        // A tap that stops the content is a click, and the first of the double click that follows.
        screen.Drag((500, 900), (500, 500));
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
        screen.Drag((500, 900), (500, 500));
        screen.Touch(TouchPhase.Ended, 500, 500);
        screen.World.Time.Scale = 1;
        screen.Step(5);

        Assert.Equal(Vector2.Zero, agent.TranslateVelocity);
        // 10 of the 400 pixels are the drag threshold.
        Assert.Equal(-390, Position.Y, 1f);
    }

    [Fact]
    public void The_mouse_wheel_zooms_in_steps_around_the_mouse_pointer()
    {
        // At its smallest, the content is as wide as the viewport.
        const float MinMagnification = 1000 / 3000f;
        agent.AdjustMagnification(0);
        Assert.Equal(MinMagnification, agent.Magnification.Current, .001f);
        var contentPoint = PointUnder(800, 300);
        // Half a notch isn't a step yet.
        TurnWheel(.5f);
        screen.Step(60);
        Assert.Equal(MinMagnification, agent.Magnification.Current, .001f);

        TurnWheel(.5f);
        TurnWheel(1);
        screen.Step(60);
        // Two of nine steps. They are finer at a low magnification: the distance from the smallest one grows with the square of the steps.
        const float TwoSteps = (MaxMagnification - MinMagnification) * (2 / 9f) * (2 / 9f);
        Assert.Equal(MinMagnification + TwoSteps, agent.Magnification.Current, .001f);
        AssertNear(contentPoint, PointUnder(800, 300), 2);

        // One more step, and then one more back than is possible.
        foreach (int notches in new[] { 1, -1, -1, -1, -1 }) TurnWheel(notches);
        screen.Step(60);
        Assert.Equal(MinMagnification, agent.Magnification.Current, .001f);

        void TurnWheel(float notches) => screen.Scroll(800, 300, notches);
    }

    [Fact]
    public void Content_does_not_move_in_a_locked_direction_or_while_panning_is_not_permitted()
    {
        // With this setting, a drag moves the content only up and down.
        config.PermitHorizontalLock = true;
        DragAndHold((500, 500), (800, 700));
        Assert.Equal(0, Position.X);
        Assert.Equal(200, Position.Y, 11f);
        screen.Touch(TouchPhase.Ended, 800, 700);
        screen.Step(60);

        var previousPosition = Position;
        config.PermitPanning = false;
        DragAndHold((500, 500), (500, 700));
        Assert.Equal(previousPosition, Position);
    }

    void DragAndHold((float X, float Y) from, (float X, float Y) to)
    {
        screen.Drag(from, to, frames: 20);
        screen.Step();
    }

    /// <summary>Moves the finger that is already down, without lifting it.</summary>
    void DragTo((float X, float Y) from, (float X, float Y) to)
    {
        for (int i = 1; i <= 20; i++) screen.Touch(TouchPhase.Moved, from.X + (to.X - from.X) * i / 20, from.Y + (to.Y - from.Y) * i / 20);
    }

    /// <summary>Returns the point of the content that is shown at a position of the screen.</summary>
    Vector2 PointUnder(float x, float y)
    {
        var point = content.LocalPoint(new(x, TestScreen.Height - y), Camera.Main!);
        return point!.Value;
    }

    static void AssertNear(Vector2 expected, Vector2 actual, float tolerance) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{expected} - {actual}");
}
