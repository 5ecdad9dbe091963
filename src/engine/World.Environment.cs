namespace Vell.Engine;

// The environment of a world: its content and the device.
public sealed partial class World
{
    /// <summary>The content of this world. By default that is the program's own; set this before the first use to load something else.</summary>
    public Resources Resources { get => field ??= new(ContentFolder.Default); set; }

    /// <summary>
    /// The device that the world runs on, with its storage. The program sets one with the player's folder; the default one stores nothing
    /// permanently.
    /// </summary>
    public Device Device { get; set; } = new();

    /// <summary>Whether several fingers count at once. If not, only the first one does.</summary>
    public bool AllowsMultiTouch { get; set; } = true;

    /// <summary>Raised when the player wants to quit. The host then ends the world after the current frame.</summary>
    public event Action? OnLeave;

    public void Leave() => OnLeave?.Invoke();

    /// <summary>The part of the screen that isn't covered by parts of the device such as a notch, in pixels.</summary>
    public Rect SafeArea =>
        new(0, Screen.CoveredBelow, Screen.Width, Math.Max(1, Screen.Height - Screen.CoveredAbove - Screen.CoveredBelow));
}
