using Microsoft.Xna.Framework.Input;

namespace Vell.Engine;

/// <summary>
/// The player's input to the window. It is collected as it arrives and passed to the game once per frame, in pixels of the virtual screen.
/// </summary>
sealed class DesktopInput
{
    public const byte LeftButton = 1;
    const byte MiddleButton = 2, RightButton = 3;

    static readonly Dictionary<Keys, Key> sameNames =
        Enum.GetValues<Key>().Where(key => Enum.IsDefined(typeof(Keys), key.ToString())).ToDictionary(key => Enum.Parse<Keys>(key.ToString()));

    readonly FingerTracker fingers = new(), rightButton = new(), middleButton = new();
    readonly List<Touch> held = [];
    readonly List<Key> down = [];

    /// <summary>Key strokes that haven't been passed on yet: a key, or a character that it typed.</summary>
    readonly Queue<(Key Key, char? Character)> strokes = [];

    /// <summary>The strokes of this frame in order. Null stands for a key, whose code arrives later in <see cref="KeyDown"/>.</summary>
    readonly Queue<(Key Key, char? Character)?> announced = [];
    Vector2 scroll, pointer;
    bool hasPointer;
    int windowWidth = 1, windowHeight = 1, left, top;
    ScreenInfo screen = new(1, 1);

    public void SetWindow(int width, int height, ScreenInfo screen, int left, int top) =>
        (windowWidth, windowHeight, this.screen, this.left, this.top) = (width, height, screen, left, top);

    public void MouseMoved(int x, int y)
    {
        pointer = ToScreen(x, y);
        hasPointer = true;
        fingers.Move(FingerTracker.Mouse, pointer);
        rightButton.Move(FingerTracker.Mouse, pointer);
        middleButton.Move(FingerTracker.Mouse, pointer);
    }

    public void MouseExited() => hasPointer = false;

    public void MouseButton(byte button, bool isDown, int x, int y)
    {
        MouseMoved(x, y);
        var tracker = button switch { LeftButton => fingers, RightButton => rightButton, MiddleButton => middleButton, _ => null };
        if (!isDown) tracker?.Up(FingerTracker.Mouse, pointer);
        else if (IsOnScreen(pointer)) tracker?.Down(FingerTracker.Mouse, pointer);
    }

    public void Wheel(float x, float y) => scroll += new Vector2(x, y);

    public void FingerDown(long finger, float x, float y)
    {
        if (TouchToScreen(x, y) is var position && IsOnScreen(position)) fingers.Down(finger, position);
    }

    public void FingerMoved(long finger, float x, float y) => fingers.Move(finger, TouchToScreen(x, y));

    public void FingerUp(long finger, float x, float y) => fingers.Up(finger, TouchToScreen(x, y));

    /// <summary>Marks where a key was pressed among the typed characters. <see cref="KeyDown"/> later says which key.</summary>
    public void MarkKeyPress() => announced.Enqueue(null);

    public void KeyDown(Keys code)
    {
        TakeUntilKey();
        if (ToKey(code) is not { } key) return;
        bool isRepeat = down.Contains(key);
        if (!isRepeat) down.Add(key);
        // A held key repeats, which only makes sense for editing.
        if (!isRepeat || key is Key.Backspace or Key.Delete or Key.Left or Key.Right or Key.Up or Key.Down) strokes.Enqueue((key, null));
    }

    public void KeyUp(Keys code)
    {
        if (ToKey(code) is { } key) down.Remove(key);
    }

    public void Type(string text)
    {
        foreach (char character in text)
            if (!char.IsControl(character)) announced.Enqueue((default, character));
    }

    public void SelectAll() => announced.Enqueue((Key.SelectAll, null));

    /// <summary>Releases all touches, buttons and keys, because the window has lost the focus or is hidden.</summary>
    public void Release()
    {
        fingers.CancelAll();
        rightButton.CancelAll();
        middleButton.CancelAll();
        down.Clear();
    }

    public void Fill(InputState input)
    {
        fingers.Fill(input.Touches);
        input.RightButton = Held(rightButton);
        input.MiddleButton = Held(middleButton);
        input.KeysDown.Clear();
        foreach (var key in down) input.KeysDown.Add(key);
        FillStrokes(input);
        input.HasPointer = hasPointer && IsOnScreen(pointer);
        input.PointerPosition = pointer;
        input.Scroll = scroll;
        scroll = default;
    }

    /// <summary>
    /// Passes on the strokes. Within a frame, characters are processed before keys, so a character typed after a key waits for the next
    /// frame; otherwise Backspace would delete it.
    /// </summary>
    void FillStrokes(InputState input)
    {
        input.KeysPressed.Clear();
        input.Typed.Clear();
        while (announced.Count > 0) TakeUntilKey();
        while (strokes.TryPeek(out var stroke) && (stroke.Character == null || input.KeysPressed.Count == 0))
        {
            strokes.Dequeue();
            if (stroke.Character is { } character) input.Typed.Add(character);
            else input.KeysPressed.Add(stroke.Key);
        }
    }

    void TakeUntilKey()
    {
        while (announced.TryDequeue(out var next) && next is { } stroke) strokes.Enqueue(stroke);
    }

    Touch? Held(FingerTracker button)
    {
        button.Fill(held);
        return held.Count > 0 ? held[0] : null;
    }

    static Key? ToKey(Keys code) => code switch
    {
        Keys.Back => Key.Backspace,
        >= Keys.D0 and <= Keys.D9 => Key.D0 + (code - Keys.D0),
        >= Keys.NumPad0 and <= Keys.NumPad9 => Key.D0 + (code - Keys.NumPad0),
        _ => sameNames.TryGetValue(code, out var key) ? key : null,
    };

    Vector2 ToScreen(float x, float y) => new(x - left, screen.Height - 1 - (y - top));

    Vector2 TouchToScreen(float x, float y) => ToScreen(x * windowWidth, y * windowHeight);

    bool IsOnScreen(Vector2 position) => new Rect(0, 0, screen.Width, screen.Height).Contains(position);
}
