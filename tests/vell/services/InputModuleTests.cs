/*
 * Feeds touches, mouse and keyboard input into an event system frame by frame and checks which
 * buttons receive clicks and move events. The nested Screen builds a world with the event system,
 * a canvas and two buttons, and its Frame method hands one shared InputState to that world.
 * Listeners on the buttons write what they receive into Clicks and MoveTimes, which the tests
 * compare with the expected order. Frame empties the touches and the pressed keys afterwards, so a
 * touch must be sent again for each frame in which it lasts, while held keys, the wheel and the
 * right button stay until they are reset.
 */
using System.Runtime.CompilerServices;
using Vell.Game.Services;

namespace Vell.Tests.Services;

public class InputModuleTests
{
    [Fact]
    public void Only_the_first_finger_on_the_screen_clicks_buttons()
    {
        using var screen = new Screen();
        screen.SendTouches((0, TouchPhase.Began, 100), (1, TouchPhase.Began, 500));
        // Finger 1 is released over the right button while finger 0 is still down, so this gives
        // no click. Once finger 0 is gone, the same finger can click: "right 1".
        screen.SendTouches((0, TouchPhase.Stationary, 100), (1, TouchPhase.Ended, 500));
        screen.SendTouches((0, TouchPhase.Ended, 100));
        screen.SendTouches((1, TouchPhase.Began, 500));
        screen.SendTouches((1, TouchPhase.Ended, 500));

        Assert.Equal(["left 1", "right 1"], screen.Clicks);
    }

    [Fact]
    public void Quick_taps_on_the_same_button_are_counted()
    {
        using var screen = new Screen();
        // After half a second, the count starts again.
        foreach (double pause in new[] { .2, .5, .2 })
        {
            screen.SendTouches((0, TouchPhase.Began, 100));
            screen.SendTouches((0, TouchPhase.Ended, 100));
            screen.Frame(pause);
        }
        // The first pause of .2 s is short enough for "left 2". After the second, of .5 s, the
        // third tap is "left 1" again. The last pause doesn't affect the result.
        Assert.Equal(["left 1", "left 2", "left 1"], screen.Clicks);
    }

    [Fact]
    public void The_second_tap_of_a_slow_double_tap_does_not_click_a_button_that_has_just_appeared()
    {
        using var screen = new Screen();
        Tap(100);
        // The new button lies exactly over the left one, so from here on taps at x = 100 hit "new"
        // and no longer "left".
        screen.AddButton("new", 0);
        // Neither of these taps may click. The second comes more than half a second after the
        // button was added, but only about a quarter of a second after the tap before it.
        for (int tap = 0; tap < 2; tap++)
        {
            screen.Frame(.25);
            Tap(100);
        }
        // A tap elsewhere always counts.
        Tap(500);
        // After this pause the tap no longer belongs to the earlier ones, so it gives "new 1".
        screen.Frame(.6);
        Tap(100);
        // There was no button under the first tap, so the second one counts.
        Tap(900);
        screen.AddButton("late", 800);
        screen.Frame(.3);
        Tap(900);
        // After a drag, the player means the button that is there now. The press of the drag and the tap count as two quick clicks: "later 2".
        screen.AddButton("later", 800);
        screen.SendTouches((0, TouchPhase.Began, 900));
        // The finger returns to where it was pressed before it is released, yet the drag adds no
        // click of its own to the list.
        screen.SendTouches((0, TouchPhase.Moved, 1000));
        screen.SendTouches((0, TouchPhase.Ended, 900));
        Tap(900);
        // The same is true after turning the mouse wheel.
        screen.AddButton("latest", 800);
        screen.Input.Scroll = new(0, 1);
        screen.Frame(.1);
        // Frame doesn't clear the wheel, so without this line the next tap would still happen
        // while scrolling.
        screen.Input.Scroll = default;
        Tap(900);
        // The second tap comes within one long frame, so the player can't have seen the new button.
        screen.AddButton("unseen", 800);
        // The touch is added directly so that the press arrives in the long frame itself.
        // SendTouches would put it into a separate frame of .01 s.
        screen.Input.Touches.Add(new(0, TouchPhase.Began, new(900, 100)));
        screen.Frame(.9);
        screen.SendTouches((0, TouchPhase.Ended, 900));
        // If all frames are long, a second tap counts after the same time as otherwise.
        Tap(100);
        screen.AddButton("seen", 0);
        // With the frame of the press, .75 s pass in three frames. That is less than the .9 s
        // above, but here the button was on the screen for some frames before the press, so it is
        // clicked.
        for (int frame = 0; frame < 2; frame++) screen.Frame(.25);
        screen.Input.Touches.Add(new(0, TouchPhase.Began, new(100, 100)));
        screen.Frame(.25);
        screen.SendTouches((0, TouchPhase.Ended, 100));
        Assert.Equal(["left 1", "right 1", "new 1", "late 1", "later 2", "latest 1", "new 1", "seen 1"], screen.Clicks);

        void Tap(float x)
        {
            screen.SendTouches((0, TouchPhase.Began, x));
            screen.SendTouches((0, TouchPhase.Ended, x));
        }
    }

    [Fact]
    public void A_held_arrow_key_moves_the_selection_at_once_then_after_half_a_second_then_quickly()
    {
        using var screen = new Screen();
        EventSystem.Current!.Select(screen.Left);
        screen.Input.KeysDown.Add(Key.Right);
        // Frame removes the key from KeysPressed after the first frame but leaves it in KeysDown.
        // This is what makes it a held key for the 80 frames, or .8 s.
        screen.Input.KeysPressed.Add(Key.Right);
        for (int frame = 0; frame < 80; frame++) screen.Frame(.01);

        // After the half second, moves follow every .11 s. A fifth one at .84 s would come after
        // the last frame. The tolerance is slightly more than one frame.
        Assert.Equal([0, .51f, .62f, .73f], screen.MoveTimes, (a, b) => MathF.Abs(a - b) < .011f);
    }

    [Fact]
    public void Right_clicks_reach_only_components_that_ask_for_all_mouse_buttons()
    {
        using var screen = new Screen();
        // The left button keeps its ordinary Listener, too. If that one received the right click,
        // the list would also contain a "left" entry.
        screen.Left.Add<AllButtonsListener>(listener => listener.Screen = screen);
        screen.RightClick(new(100));
        Assert.Equal(["Right"], screen.Clicks);
    }

    [Fact]
    public void An_object_that_was_right_clicked_is_freed_from_memory_after_it_was_destroyed()
    {
        using var screen = new Screen();
        var clickedObject = ClickAndDestroy();
        screen.Frame(.01);
        // The screen and its event system are still alive here, so any reference they kept to the
        // clicked object would make the test fail.
        GC.Collect();
        Assert.False(clickedObject.IsAlive);

        // If this method were inlined, its local variable could keep the object reachable during
        // the collection, and the test would fail without a leak.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ClickAndDestroy()
        {
            var node = screen.AddButton("short-lived", 800);
            node.Add<AllButtonsListener>(listener => listener.Screen = screen);
            screen.RightClick(new(850, 100));
            Assert.Equal(["Right"], screen.Clicks);
            node.Destroy();
            return new(node);
        }
    }

    sealed class AllButtonsListener : Component, IPointerClickHandler, IAllButtonsHandler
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
            Left = AddButton("left", 0);
            AddButton("right", 400);
            test.Step();
        }

        public InputState Input { get; } = new();
        public SceneObject Left { get; }

        /// <summary>The name of each clicked button, with the number of quick clicks so far. Right clicks are recorded as "Right".</summary>
        public List<string> Clicks { get; } = [];

        /// <summary>When the selection moved, in seconds since it moved first.</summary>
        public List<float> MoveTimes { get; } = [];
        float Now => test.World.Time.UnscaledNow;
        /// <summary>
        /// NaN means that nothing has moved yet, since 0 could be a real time. It has to be tested
        /// with IsNaN because NaN doesn't equal itself.
        /// </summary>
        float firstMoveTime = float.NaN;

        /// <summary>Runs a frame with these touches. The left button reaches from x = 0 to 300, the right one from 400 to 700.</summary>
        public void SendTouches(params (int Finger, TouchPhase Phase, float X)[] touches)
        {
            foreach (var (finger, phase, x) in touches) Input.Touches.Add(new(finger, phase, new(x, 100)));
            Frame(.01);
        }

        public void RightClick(Vector2 position)
        {
            (Input.HasPointer, Input.PointerPosition) = (true, position);
            // The press and the release need a frame each. Afterwards the button is reset, but the
            // pointer stays at this position.
            foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
            {
                Input.RightButton = new(0, phase, position);
                Frame(.01);
            }
            Input.RightButton = null;
        }

        public SceneObject AddButton(string name, float x)
        {
            // With anchors and pivot at zero, x is the left edge: a button at 800 reaches to 1100,
            // which still fits into the screen's width of 1125.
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

            /// <summary>
            /// Does nothing itself, but through the interface the button takes part in drags.
            /// </summary>
            public void Dragged(PointerEvent pointer) { }

            public void Moved(MoveEvent data)
            {
                if (float.IsNaN(Screen.firstMoveTime)) Screen.firstMoveTime = Screen.Now;
                Screen.MoveTimes.Add(Screen.Now - Screen.firstMoveTime);
            }
        }
    }
}
