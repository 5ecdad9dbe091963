/*
 * Feeds touches into a world with a canvas, an EventSystem and a TouchModule and checks which
 * objects get which pointer events. Spy components append the name of their object and the event
 * to calls, which they share, so the tests see the order across objects. Touch runs one frame with
 * a single finger; tests with more fingers fill input.Touches themselves and call World.Frame.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public sealed class PointerTests : IDisposable
{
    readonly TestWorld test = new();
    readonly List<string> calls = [];
    readonly InputState input = new();
    readonly Canvas canvas;

    public PointerTests()
    {
        test.World.Screen = new(1125, 2202);
        test.Add<Camera>("Camera");
        var events = test.Scene.Create("Events");
        events.Add<EventSystem>();
        events.Add<TouchModule>();
        canvas = test.Add<Canvas>("Canvas");
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_topmost_object_receives_the_touch_and_a_short_tap_clicks_it()
    {
        // The squares overlap from 150 to 300, and the one added later lies on top.
        AddButton("below", 100, 100, 200);
        AddButton("above", 150, 150, 200);

        // The finger may move a little during a tap.
        Touch(TouchPhase.Began, 160, 160);
        Touch(TouchPhase.Ended, 163, 160);
        Assert.Equal(["above enter", "above down", "above up", "above click", "above exit"], calls);
    }

    [Fact]
    public void A_drag_stays_with_the_pressed_object_and_prevents_its_click()
    {
        AddButton("slider", 100, 100, 100);
        AddButton("other", 600, 600, 100);

        Touch(TouchPhase.Began, 110, 110);
        Touch(TouchPhase.Moved, 112, 110);
        // The first move of 2 units is too short to begin a drag. This one begins it, so a single
        // drag event is expected for two moves.
        Touch(TouchPhase.Moved, 650, 650);
        Touch(TouchPhase.Ended, 650, 650);
        Assert.Equal(["slider begin", "slider drag", "slider up", "other drop", "slider end"],
            calls.Where(call => call.Split(' ')[1] is not ("enter" or "exit" or "down")));
    }

    [Fact]
    public void Each_finger_presses_and_clicks_independently()
    {
        AddButton("left", 100, 100, 100);
        AddButton("right", 600, 100, 100);
        input.Touches.AddRange([new(0, TouchPhase.Began, new(150)), new(1, TouchPhase.Began, new(650, 150))]);
        test.World.Frame(1 / 60d, input);
        // Touch replaces the list, so finger 1 is missing from this frame. That must not release
        // or click the right button.
        Touch(TouchPhase.Ended, 150, 150);
        Assert.Equal(["left enter", "left down", "right enter", "right down", "left up", "left click", "left exit"], calls);
    }

    [Fact]
    public void Without_multi_touch_additional_fingers_are_ignored_until_they_are_lifted()
    {
        test.World.AllowsMultiTouch = false;
        Assert.Equal([0], SendTouches(new(0, TouchPhase.Began, default), new(1, TouchPhase.Began, default)));
        // Finger 1 is still down and stays ignored, although finger 0 now ends. It counts again
        // only after it has been lifted and put down anew.
        Assert.Equal([0], SendTouches(new(0, TouchPhase.Ended, default), new(1, TouchPhase.Stationary, default)));
        Assert.Empty(SendTouches(new Touch(1, TouchPhase.Ended, default)));
        Assert.Equal([1], SendTouches(new Touch(1, TouchPhase.Began, default)));

        // Returns the IDs of the touches that the game accepts.
        IEnumerable<int> SendTouches(params Touch[] touches)
        {
            input.Touches.Clear();
            input.Touches.AddRange(touches);
            // The frame removes ignored touches from the list itself, so the list afterwards shows
            // what was accepted. The returned query reads this shared list late and has to be used
            // up before the next call.
            test.World.Frame(1 / 60d, input);
            return input.Touches.Select(touch => touch.Id);
        }
    }

    [Fact]
    public void A_drag_ends_when_the_event_system_is_disabled()
    {
        AddButton("slider", 100, 100, 100);
        Touch(TouchPhase.Began, 110, 110);
        Touch(TouchPhase.Moved, 150, 110);
        calls.Clear();
        // The events must come from this assignment itself, as no frame runs after it.
        test.Scene.Find<EventSystem>()!.Enabled = false;
        Assert.Equal(["slider up", "slider end", "slider exit"], calls);
    }

    [Theory]
    [InlineData("blocks", "")]
    [InlineData("lets through", "behind down")]
    [InlineData("masked", "behind down")]
    public void Canvas_groups_and_masks_decide_which_object_a_touch_hits(string kind, string expected)
    {
        AddButton("behind", 100, 100, 100);
        var panel = canvas.Object.CreateChild("Panel", isRect: true);
        // The mask ends at 50, so it cuts the cover off at the touched point (150, 150).
        Place(panel, 0, 0, kind == "masked" ? 50 : 1000);
        if (kind == "masked") panel.Add<RectMask>();
        if (kind == "lets through") panel.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        var cover = panel.CreateChild("Cover", isRect: true);
        Place(cover, 0, 0, 1000);
        // The cover has an image but no Spy, so a touch that it catches leaves no call.
        cover.Add<Image>();

        Touch(TouchPhase.Began, 150, 150);
        Assert.Equal(expected, string.Join(",", calls.Where(call => call.EndsWith("down"))));
    }

    /// <summary>Adds a square that records its pointer events in <see cref="calls"/>.</summary>
    void AddButton(string name, float x, float y, float size)
    {
        var node = canvas.Object.CreateChild(name, isRect: true);
        Place(node, x, y, size);
        node.Add<Image>();
        node.Add<Spy>(spy => spy.Calls = calls);
    }

    /// <summary>Makes the object a square, with its lower left corner at a position in its parent.</summary>
    static void Place(SceneObject node, float x, float y, float size)
    {
        var rect = (UIRect)node.Transform;
        // Anchors that coincide make SizeDelta the whole size, independent of the size of the
        // parent.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, y), new(size));
    }

    /// <summary>Runs a frame with a single touch. The position counts from the lower left corner.</summary>
    void Touch(TouchPhase phase, float x, float y)
    {
        input.Touches.Clear();
        input.Touches.Add(new(0, phase, new(x, y)));
        test.World.Frame(1 / 60d, input);
    }

    sealed class Spy : Component, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
        IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler
    {
        /// <summary>
        /// The object names in it must not contain spaces, as one test takes the second word of an
        /// entry for the event.
        /// </summary>
        public List<string> Calls = null!;

        public void PointerEntered(PointerEvent pointer) => Calls.Add(Name + " enter");
        public void PointerExited(PointerEvent pointer) => Calls.Add(Name + " exit");
        public void PointerDown(PointerEvent pointer) => Calls.Add(Name + " down");
        public void PointerUp(PointerEvent pointer) => Calls.Add(Name + " up");
        public void PointerClicked(PointerEvent pointer) => Calls.Add(Name + " click");
        public void DragBegan(PointerEvent pointer) => Calls.Add(Name + " begin");
        public void Dragged(PointerEvent pointer) => Calls.Add(Name + " drag");
        public void DragEnded(PointerEvent pointer) => Calls.Add(Name + " end");
        public void Dropped(PointerEvent pointer) => Calls.Add(Name + " drop");
    }
}
