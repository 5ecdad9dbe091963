/*
 * Sends simulated touches to an area with a ScrollAgentDragPasser and checks who receives them:
 * the scroll agent or the drag delegate. The constructor binds the services and the delegate
 * first, then creates the agent and the passer from the same container. Results are read from the
 * delegate's log, the recorded clicks and the state of the agent.
 */
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>A drag passer passes touches on to a scroll agent. Here, it has a delegate that takes over drags that begin with a long press.</summary>
public sealed class DragPasserTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly ScrollAgent agent;
    readonly DragDelegate dragDelegate = new();
    readonly List<ScrollAgentClickResultType> clicks = [];

    public DragPasserTests()
    {
        var container = screen.Test.Scene.Container;
        container.Bind<IScrollAgentCoordinateService>().ToInstance(new CoordinateServiceXY(
            worldBounds: new(-2000, -2000, 4000, 4000), baseFrameSize: new(TestScreen.Width, TestScreen.Height), correctForScreenAspectRatio: false));
        container.Bind<IScrollAgentConfigurationService>().ToInstance(new ScrollAgentConfigurationService());
        container.Bind<IScrollAgentDragPasserDelegate>().ToInstance(dragDelegate);
        container.Bind<ScrollAgent>().ToNewComponentOn(screen.Canvas.CreateChild("Agent", isRect: true)).Single();
        // Covers the points from 500 to 700 that the tests touch. The agent sits on a separate
        // object, so touches have to come through the passer on this one.
        var area = screen.Add(0, 0, 1000, 1000);
        area.Add<TouchArea>();
        container.Instantiator.AddComponent<ScrollAgentDragPasser>(area);
        agent = container.Resolve<ScrollAgent>();
        agent.OnClick += click => clicks.Add(click.ResultType);
    }

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_tap_reaches_the_scroll_agent_as_a_press_and_a_click()
    {
        screen.Tap(500, 500);

        Assert.Equal([ScrollAgentClickResultType.PointerDown, ScrollAgentClickResultType.PointerClick], clicks);
        // The delegate hears of the tap too, but the hold ends with the release and never becomes
        // a long one.
        Assert.Equal(["hold", "let go"], dragDelegate.Log);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(30, true)]
    public void Only_a_drag_that_begins_with_a_long_press_is_taken_from_the_scroll_agent(int framesBeforeDrag, bool isTaken)
    {
        screen.Touch(TouchPhase.Began, 500, 500);
        // 5 frames are too short for a long press and 30 are enough. The waiting time before the
        // first move is all that differs between the cases.
        screen.Step(framesBeforeDrag);
        screen.Touch(TouchPhase.Moved, 600, 500);
        Assert.Equal(!isTaken, agent.IsDragging.Current);
        screen.Touch(TouchPhase.Moved, 700, 500);
        screen.Touch(TouchPhase.Ended, 700, 500);

        // When the drag is taken, the first move causes both "begin" and "drag", and the second
        // one another "drag". Otherwise the first move cancels the hold, and the delegate hears
        // nothing more, not even the release.
        Assert.Equal(isTaken ? ["hold", "long", "begin", "drag", "drag", "end"] : ["hold", "canceled"], dragDelegate.Log);
        bool hasScrolled = agent.FramePosition.Current.X != 0;
        Assert.Equal(!isTaken, hasScrolled);
    }

    /// <summary>Accepts every hold and drag, and logs them.</summary>
    sealed class DragDelegate : IScrollAgentDragPasserDelegate
    {
        public readonly List<string> Log = [];

        /// <summary>
        /// Not logged, so the expected lists contain no entry for it.
        /// </summary>
        public void OnAgentInitializePotentialDrag(PointerEvent e) { }
        public bool TryBeginHold(PointerEvent e) => Record("hold");
        public bool TryLongHold(PointerEvent e) => Record("long");
        public void EndHoldWithPointerUp(PointerEvent e) => Record("let go");
        public void CancelHoldDueToAgentDrag(PointerEvent e) => Record("canceled");
        public bool TryBeginDrag(PointerEvent e) => Record("begin");
        public void Drag(PointerEvent e) => Record("drag");
        public void EndDragWithPointerUp(PointerEvent e) => Record("end");

        /// <summary>
        /// Returning true lets the Try methods log and accept in one expression; the void methods
        /// discard the result.
        /// </summary>
        bool Record(string entry)
        {
            Log.Add(entry);
            return true;
        }
    }
}
