using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>Tests a drag passer with a delegate that takes over drags that begin with a long press.</summary>
public sealed class DragPasserTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly ScrollAgent agent;
    readonly Carrier carrier = new();
    readonly List<ScrollAgentClickResultType> clicks = [];

    public DragPasserTests()
    {
        var container = screen.Test.Scene.Container;
        container.Bind<IScrollAgentCoordinateService>().ToInstance(new CoordinateServiceXY(new(-2000, -2000, 4000, 4000), new(1125, 2202), false));
        container.Bind<IScrollAgentConfigurationService>().ToInstance(new ScrollAgentConfigurationService());
        container.Bind<IScrollAgentDragPasserDelegate>().ToInstance(carrier);
        container.Bind<ScrollAgent>().ToNewComponentOn(screen.Canvas.CreateChild("Agent", isRect: true)).Single();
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
        Assert.Equal(["hold", "let go"], carrier.Log);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(30, true)]
    public void Only_a_drag_that_begins_with_a_long_press_is_taken_from_the_scroll_agent(int frames, bool isCarried)
    {
        screen.Touch(TouchPhase.Began, 500, 500);
        screen.Step(frames);
        screen.Touch(TouchPhase.Moved, 600, 500);
        Assert.Equal(!isCarried, agent.IsDragging.Current);
        screen.Touch(TouchPhase.Moved, 700, 500);
        screen.Touch(TouchPhase.Ended, 700, 500);

        Assert.Equal(isCarried ? ["hold", "long", "begin", "drag", "drag", "end"] : ["hold", "canceled"], carrier.Log);
        Assert.Equal(isCarried, agent.FramePosition.Current.X == 0);
    }

    sealed class Carrier : IScrollAgentDragPasserDelegate
    {
        public readonly List<string> Log = [];

        public void OnAgentInitializePotentialDrag(PointerEvent e) { }
        public bool TryBeginHold(PointerEvent e) => Record("hold");
        public bool TryLongHold(PointerEvent e) => Record("long");
        public void EndHoldWithPointerUp(PointerEvent e) => Record("let go");
        public void CancelHoldDueToAgentDrag(PointerEvent e) => Record("canceled");
        public bool TryBeginDrag(PointerEvent e) => Record("begin");
        public void Drag(PointerEvent e) => Record("drag");
        public void EndDragWithPointerUp(PointerEvent e) => Record("end");

        bool Record(string entry)
        {
            Log.Add(entry);
            return true;
        }
    }
}
