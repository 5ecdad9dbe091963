namespace Vell.Game.Menu;

/// <summary>
/// Knows what is open in front, in all scenes together, and tells the foremost of it when the player presses Escape. It comes before
/// everything else that listens to that key, but after fields and lists, which end their own work first.
/// </summary>
[CallbackOrder(Frame = -900)]
public sealed class Foreground : Component
{
    /// <summary>From the back to the front.</summary>
    readonly List<FrontWindow> windows = [];

    /// <summary>Something came or went.</summary>
    public event Action? OnChange;

    public FrontWindow? Foremost => windows.FindLast(static window => window.IsAlive());

    /// <summary>The player can't go anywhere else now: tabs, currencies and back buttons are locked.</summary>
    public bool LocksBelow => windows.Exists(static window => window.LocksBelow && window.IsAlive());

    /// <summary>In front of all that lie in the same layer of the screen.</summary>
    internal void Add(FrontWindow window)
    {
        windows.Remove(window);
        int place = windows.FindIndex(other => other.Layer > window.Layer);
        windows.Insert(place < 0 ? windows.Count : place, window);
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
