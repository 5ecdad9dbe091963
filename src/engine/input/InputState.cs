namespace Vell.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger, or the mouse with a button down. Positions are pixels of the virtual screen from its lower left corner.</summary>
public record struct Touch(int Id, TouchPhase Phase, Vector2 Position);

/// <summary>The keys that the game uses. The platform maps its own key codes to them.</summary>
public enum Key
{
    Escape, Enter, Space, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, PageUp, PageDown, K, F1, F2, F3, F5, F11, F12,

    /// <summary>The shortcut for selecting all text.</summary>
    SelectAll,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9
}

/// <summary>The player's input in this frame. The platform fills it before each frame; tests fill it by script.</summary>
public sealed class InputState
{
    public readonly List<Touch> Touches = [];
    public readonly List<Key> KeysDown = [];

    /// <summary>Keys pressed since the last frame.</summary>
    public readonly List<Key> KeysPressed = [];

    /// <summary>Characters typed since the last frame.</summary>
    public readonly List<char> Typed = [];

    /// <summary>The mouse while this button is down; null otherwise.</summary>
    public Touch? RightButton, MiddleButton;

    /// <summary>Whether the mouse is over the screen.</summary>
    public bool HasPointer;
    public Vector2 PointerPosition;

    /// <summary>Whether the player is using another program.</summary>
    public bool IsUnfocused;

    /// <summary>Notches of the mouse wheel since the last frame. Positive is away from the user, or to the right.</summary>
    public Vector2 Scroll;
}
