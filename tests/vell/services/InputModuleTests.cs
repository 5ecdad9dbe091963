using System.Runtime.CompilerServices;
using Vell.Game.Services;

namespace Vell.Tests.Services;

public class InputModuleTests
{
    [Fact]
    public void Only_the_finger_that_came_first_does_anything()
    {
        using var screen = new Screen();
        screen.Touches((0, TouchPhase.Began, 100), (1, TouchPhase.Began, 500));
        screen.Touches((0, TouchPhase.Stationary, 100), (1, TouchPhase.Ended, 500));
        screen.Touches((0, TouchPhase.Ended, 100));
        screen.Touches((1, TouchPhase.Began, 500));
        screen.Touches((1, TouchPhase.Ended, 500));

        Assert.Equal(["left 1", "right 1"], screen.Clicks);
    }

    [Fact]
    public void Quick_taps_on_one_thing_are_counted()
    {
        using var screen = new Screen();
        foreach (double pause in new[] { .2, .5, .2 })
        {
            screen.Touches((0, TouchPhase.Began, 100));
            screen.Touches((0, TouchPhase.Ended, 100));
            screen.Frame(pause);
        }
        Assert.Equal(["left 1", "left 2", "left 1"], screen.Clicks);
    }

    [Fact]
    public void The_second_half_of_a_slow_double_tap_is_not_for_what_has_come_there()
    {
        using var screen = new Screen();
        Tap(100);
        screen.Place("new", 0);
        for (int again = 0; again < 2; again++)
        {
            screen.Frame(.25);
            Tap(100);
        }
        // Elsewhere it was meant.
        Tap(500);
        screen.Frame(.6);
        Tap(100);
        // Here was nothing to be tapped yet.
        Tap(900);
        screen.Place("late", 800);
        screen.Frame(.3);
        Tap(900);
        // Whoever has dragged something meanwhile means what is there now.
        screen.Place("later", 800);
        screen.Touches((0, TouchPhase.Began, 900));
        screen.Touches((0, TouchPhase.Moved, 1000));
        screen.Touches((0, TouchPhase.Ended, 900));
        Tap(900);
        // Or has turned the wheel.
        screen.Place("latest", 800);
        screen.Input.Scroll = new(0, 1);
        screen.Frame(.1);
        screen.Input.Scroll = default;
        Tap(900);
        // The second tap came within a long frame.
        screen.Place("unseen", 800);
        screen.Input.Touches.Add(new(0, TouchPhase.Began, new(900, 100)));
        screen.Frame(.9);
        screen.Touches((0, TouchPhase.Ended, 900));
        // Where all frames are long it was meant as soon as elsewhere.
        Tap(100);
        screen.Place("seen", 0);
        for (int frame = 0; frame < 2; frame++) screen.Frame(.25);
        screen.Input.Touches.Add(new(0, TouchPhase.Began, new(100, 100)));
        screen.Frame(.25);
        screen.Touches((0, TouchPhase.Ended, 100));
        Assert.Equal(["left 1", "right 1", "new 1", "late 1", "later 2", "latest 1", "new 1", "seen 1"], screen.Clicks);

        void Tap(float x)
        {
            screen.Touches((0, TouchPhase.Began, x));
            screen.Touches((0, TouchPhase.Ended, x));
        }
    }

    [Fact]
    public void A_held_direction_moves_at_once_then_after_half_a_second_then_quickly()
    {
        using var screen = new Screen();
        EventSystem.Current!.Select(screen.Left);
        screen.Input.KeysDown.Add(Key.Right);
        screen.Input.KeysPressed.Add(Key.Right);
        for (int frame = 0; frame < 80; frame++) screen.Frame(.01);

        Assert.Equal([0, .51f, .62f, .73f], screen.Moves, (a, b) => MathF.Abs(a - b) < .011f);
    }

    [Fact]
    public void Other_buttons_are_heard_by_those_who_ask_for_them()
    {
        using var screen = new Screen();
        screen.Left.Add<Curious>(curious => curious.Screen = screen);
        screen.RightClick(new(100));
        Assert.Equal(["Right"], screen.Clicks);
    }

    [Fact]
    public void What_another_button_clicked_leaves_memory_when_it_is_gone()
    {
        using var screen = new Screen();
        var clicked = ClickAndDestroy();
        screen.Frame(.01);
        GC.Collect();
        Assert.False(clicked.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ClickAndDestroy()
        {
            var node = screen.Place("short-lived", 800);
            node.Add<Curious>(curious => curious.Screen = screen);
            screen.RightClick(new(850, 100));
            Assert.Equal(["Right"], screen.Clicks);
            node.Destroy();
            return new(node);
        }
    }

    sealed class Curious : Component, IPointerClickHandler, IAllButtonsHandler
    {
        public Screen Screen = null!;

        public void PointerClicked(PointerEvent pointer) => Screen.Clicks.Add(pointer.Button.ToString());
    }

    sealed class Screen : IDisposable
    {
        readonly TestWorld test = new();
        readonly Canvas canvas;

        public Screen()
        {
            test.World.Screen = new(1125, 2202);
            test.Add<Camera>();
            var events = test.Scene.Create("Events");
            events.Add<EventSystem>();
            events.Add<MatchGameTouchInputModule>();
            canvas = test.Add<Canvas>();
            Left = Place("left", 0);
            Place("right", 400);
            test.Step();
        }

        public InputState Input { get; } = new();
        public SceneObject Left { get; }
        public List<string> Clicks { get; } = [];
        public List<float> Moves { get; } = [];
        float Now => test.World.Time.UnscaledNow;
        float start = float.NaN;

        public void Touches(params (int Finger, TouchPhase Phase, float X)[] touches)
        {
            foreach (var (finger, phase, x) in touches) Input.Touches.Add(new(finger, phase, new(x, 100)));
            Frame(.01);
        }

        public void RightClick(Vector2 place)
        {
            (Input.HasPointer, Input.PointerPosition) = (true, place);
            foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
            {
                Input.RightButton = new(0, phase, place);
                Frame(.01);
            }
            Input.RightButton = null;
        }

        public SceneObject Place(string name, float x)
        {
            var node = canvas.Object.CreateChild(name, isRect: true);
            var rect = (UIRect)node.Transform;
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
            (rect.AnchoredPosition, rect.SizeDelta) = (new(x, 0), new(300, 300));
            node.Add<TouchArea>();
            node.Add<Listener>(listener => listener.Screen = this);
            return node;
        }

        public void Frame(double seconds)
        {
            test.World.Frame(seconds, Input);
            Input.Touches.Clear();
            Input.KeysPressed.Clear();
        }

        public void Dispose() => test.Dispose();

        sealed class Listener : Component, IPointerClickHandler, IDragHandler, IMoveHandler
        {
            public Screen Screen = null!;

            public void PointerClicked(PointerEvent pointer) => Screen.Clicks.Add($"{Name} {pointer.ClickCount}");

            public void Dragged(PointerEvent pointer) { }

            public void Moved(MoveEvent data)
            {
                if (float.IsNaN(Screen.start)) Screen.start = Screen.Now;
                Screen.Moves.Add(Screen.Now - Screen.start);
            }
        }
    }
}
