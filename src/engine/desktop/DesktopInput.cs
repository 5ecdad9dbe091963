using Microsoft.Xna.Framework.Input;

namespace Vell.Engine;

/// <summary>
/// The player's input to the window. It is collected as it arrives and passed to the game once per frame, in pixels of the virtual screen.
/// </summary>
sealed class DesktopInput
{
    public const byte LeftButton = 1;
    const byte MiddleButton = 2, RightButton = 3;

    /// <summary>The keys that have the same name in the engine and in the window library.</summary>
    static readonly Dictionary<Keys, Key> keysOfSameName =
        Enum.GetValues<Key>().Where(key => Enum.IsDefined(typeof(Keys), key.ToString())).ToDictionary(key => Enum.Parse<Keys>(key.ToString()));

    /// <summary>The fingers, and the mouse while its left button is down.</summary>
    readonly FingerTracker touches = new();
    readonly FingerTracker rightButton = new(), middleButton = new();
    readonly List<Touch> buttonTouches = [];
    readonly List<Key> keysDown = [];

    /// <summary>The strokes that the game receives next, each either a key or a character that was typed.</summary>
    readonly Queue<(Key Key, char? Character)> strokes = [];

    /// <summary>
    /// New strokes in the order of their arrival. Null marks the press of a key, whose code arrives later in <see cref="KeyDown"/>.
    /// </summary>
    readonly Queue<(Key Key, char? Character)?> arrivals = [];
    Vector2 scroll, mousePosition;
    bool isMouseInside;
    int windowWidth = 1, windowHeight = 1, screenLeft, screenTop;
    ScreenInfo screen = new(1, 1);

    public void SetWindow(int width, int height, ScreenInfo screen, int left, int top) =>
        (windowWidth, windowHeight, this.screen, screenLeft, screenTop) = (width, height, screen, left, top);

    public void MouseMoved(int x, int y)
    {
        mousePosition = ToScreen(x, y);
        isMouseInside = true;
        touches.Move(FingerTracker.Mouse, mousePosition);
        rightButton.Move(FingerTracker.Mouse, mousePosition);
        middleButton.Move(FingerTracker.Mouse, mousePosition);
    }

    public void MouseExited() => isMouseInside = false;

    public void MouseButton(byte button, bool isDown, int x, int y)
    {
        MouseMoved(x, y);
        var tracker = button switch { LeftButton => touches, RightButton => rightButton, MiddleButton => middleButton, _ => null };
        if (!isDown) tracker?.Up(FingerTracker.Mouse, mousePosition);
        else if (IsOnScreen(mousePosition)) tracker?.Down(FingerTracker.Mouse, mousePosition);
    }

    public void Wheel(Vector2 notches) => scroll += notches;

    public void FingerDown(long finger, float x, float y)
    {
        if (TouchToScreen(x, y) is var position && IsOnScreen(position)) touches.Down(finger, position);
    }

    public void FingerMoved(long finger, float x, float y) => touches.Move(finger, TouchToScreen(x, y));

    public void FingerUp(long finger, float x, float y) => touches.Up(finger, TouchToScreen(x, y));

    /// <summary>
    /// Marks where a key was pressed among the typed characters. Which key it was is only known a little later, when the window library's
    /// own event calls <see cref="KeyDown"/>.
    /// </summary>
    public void MarkKeyPress() => arrivals.Enqueue(null);

    public void KeyDown(Keys code)
    {
        TakeStrokesBeforeKey();
        if (ToKey(code) is not { } key) return;
        bool isRepeat = keysDown.Contains(key);
        if (!isRepeat) keysDown.Add(key);
        // A held key repeats, which only makes sense for editing.
        if (!isRepeat || key is Key.Backspace or Key.Delete or Key.Left or Key.Right or Key.Up or Key.Down) strokes.Enqueue((key, null));
    }

    public void KeyUp(Keys code)
    {
        if (ToKey(code) is { } key) keysDown.Remove(key);
    }

    public void Type(string text)
    {
        foreach (char character in text)
            if (!char.IsControl(character)) arrivals.Enqueue((default, character));
    }

    public void SelectAll() => arrivals.Enqueue((Key.SelectAll, null));

    /// <summary>Releases all touches, buttons and keys, because the window has lost the focus or is hidden.</summary>
    public void Release()
    {
        touches.CancelAll();
        rightButton.CancelAll();
        middleButton.CancelAll();
        keysDown.Clear();
    }

    public void Fill(InputState input)
    {
        touches.Fill(input.Touches);
        input.RightButton = TouchOf(rightButton);
        input.MiddleButton = TouchOf(middleButton);
        input.KeysDown.Clear();
        foreach (var key in keysDown) input.KeysDown.Add(key);
        FillStrokes(input);
        input.HasPointer = isMouseInside && IsOnScreen(mousePosition);
        input.PointerPosition = mousePosition;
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
        while (arrivals.Count > 0) TakeStrokesBeforeKey();
        while (strokes.TryPeek(out var stroke) && (stroke.Character == null || input.KeysPressed.Count == 0))
        {
            strokes.Dequeue();
            if (stroke.Character is { } character) input.Typed.Add(character);
            else input.KeysPressed.Add(stroke.Key);
        }
    }

    /// <summary>Moves the new strokes up to the next mark of a key to those that the game receives, and removes the mark.</summary>
    void TakeStrokesBeforeKey()
    {
        while (arrivals.TryDequeue(out var next) && next is { } stroke) strokes.Enqueue(stroke);
    }

    Touch? TouchOf(FingerTracker button)
    {
        button.Fill(buttonTouches);
        return buttonTouches.Count > 0 ? buttonTouches[0] : null;
    }

    static Key? ToKey(Keys code) => code switch
    {
        Keys.Back => Key.Backspace,
        >= Keys.D0 and <= Keys.D9 => Key.D0 + (code - Keys.D0),
        >= Keys.NumPad0 and <= Keys.NumPad9 => Key.D0 + (code - Keys.NumPad0),
        _ => keysOfSameName.TryGetValue(code, out var key) ? key : null,
    };

    /// <summary>Converts a position in the window, with y downwards, into one on the virtual screen, with y upwards.</summary>
    Vector2 ToScreen(float x, float y) => new(x - screenLeft, screen.Height - 1 - (y - screenTop));

    /// <summary>Converts the position of a finger, which is given in fractions of the window.</summary>
    Vector2 TouchToScreen(float x, float y) => ToScreen(x * windowWidth, y * windowHeight);

    bool IsOnScreen(Vector2 position) => new Rect(0, 0, screen.Width, screen.Height).Contains(position);
}
