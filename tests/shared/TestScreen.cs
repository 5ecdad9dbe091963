namespace Vell.Engine.Testing;

/// <summary>
/// A screen with a canvas and simulated input. One pixel is one unit. Positions count from the upper left corner, as on the mock-ups.
/// </summary>
public sealed class TestScreen : IDisposable
{
    public const int Width = 1125, Height = 2202;

    readonly InputState input = new();

    /// <param name="module">Reads the touches. Null for a <see cref="TouchModule"/>, for which each finger is a separate pointer.</param>
    public TestScreen(InputModule? module = null)
    {
        Test.World.Screen = new(Width, Height);
        Test.Add<Camera>("Camera");
        var events = Test.Scene.Create("Events");
        events.Add<EventSystem>();
        events.Add(module ?? new TouchModule());
        Canvas = Test.Add<Canvas>("Canvas").Object;
    }

    public TestWorld Test { get; } = new();

    /// <summary>For touches between two frames. Positions are in pixels from the lower left corner.</summary>
    public FingerTracker Fingers { get; } = new();
    public World World => Test.World;
    public SceneObject Canvas { get; }

    /// <summary>Determines the length of each step.</summary>
    public int FramesPerSecond { get; set; } = 60;

    /// <summary>Adds a rectangle to the parent, or to the canvas if there is none. x and y are those of its upper left corner.</summary>
    public SceneObject Add(float x, float y, float width, float height, SceneObject? parent = null)
    {
        var node = (parent ?? Canvas).CreateChild("Node", isRect: true);
        var rect = (UIRect)node.Transform;
        rect.AnchorMin = rect.AnchorMax = new(0, 1);
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x + width / 2, -y - height / 2), new(width, height));
        return node;
    }

    public void Touch(TouchPhase phase, float x, float y, int finger = 0)
    {
        Fingers.Report(finger, phase, new(x, Height - y));
        Step();
    }

    public void Tap(float x, float y)
    {
        Touch(TouchPhase.Began, x, y);
        Touch(TouchPhase.Ended, x, y);
    }

    /// <summary>Moves a finger over the given number of frames, without lifting it.</summary>
    public void Drag((float X, float Y) from, (float X, float Y) to, int frames = 6)
    {
        Touch(TouchPhase.Began, from.X, from.Y);
        for (int i = 1; i <= frames; i++)
        {
            float progress = i / (float)frames;
            Touch(TouchPhase.Moved, from.X + (to.X - from.X) * progress, from.Y + (to.Y - from.Y) * progress);
        }
    }

    public void Type(string text)
    {
        input.Typed.AddRange(text);
        Step();
    }

    public void Press(params ReadOnlySpan<Key> keys)
    {
        input.KeysPressed.AddRange(keys);
        Step();
    }

    /// <summary>Turns the mouse wheel while the pointer is at the given position.</summary>
    public void Scroll(float x, float y, float notches)
    {
        (input.HasPointer, input.PointerPosition, input.Scroll) = (true, new(x, Height - y), new(0, notches));
        Step();
    }

    /// <summary>Runs frames with the touches, keys and mouse wheel turns since the last one.</summary>
    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Fingers.Fill(input.Touches);
            World.Frame(1d / FramesPerSecond, input);
            input.Typed.Clear();
            input.KeysPressed.Clear();
            input.Scroll = default;
        }
    }

    public void Dispose() => Test.Dispose();
}
