namespace Vell.Game.Menu;

/// <summary>
/// Keeps track of the windows in front, in all scenes together, and passes Escape to the foremost one. It runs before everything else that handles this
/// key, except for text fields and lists, which must be closed first.
/// </summary>
[CallbackOrder(Frame = -900)]
public sealed class Foreground : Component
{
    /// <summary>From the back to the front.</summary>
    readonly List<FrontWindow> windows = [];

    /// <summary>Raised when a window enters or leaves the foreground.</summary>
    public event Action? OnChange;

    public FrontWindow? Foremost => windows.FindLast(static window => window.IsAlive());

    /// <summary>Whether a window locks what lies below it: tabs, currencies and back buttons.</summary>
    public bool LocksBelow => windows.Exists(static window => window.LocksBelow && window.IsAlive());

    /// <summary>Adds the window in front of all others in the same layer of the screen.</summary>
    internal void Add(FrontWindow window)
    {
        windows.Remove(window);
        int index = windows.FindIndex(other => other.Layer > window.Layer);
        windows.Insert(index < 0 ? windows.Count : index, window);
        OnChange?.Invoke();
    }

    internal void Remove(FrontWindow window)
    {
        if (windows.Remove(window)) OnChange?.Invoke();
    }

    protected override void Frame()
    {
        if (Foremost is { } window && World.Input.KeysPressed.Remove(Key.Escape)) window.EscapePressed();
    }
}
