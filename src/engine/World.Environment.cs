namespace Vell.Engine;

// What a world stands on: its content and the device.
public sealed partial class World
{
    /// <summary>What this world loads: the program's own content, unless something else was set before the first use.</summary>
    public Resources Resources { get => field ??= new(ContentFolder.Default); set; }

    /// <summary>Where it runs and stores things. The program sets one with the player's folder; any other world leaves nothing behind.</summary>
    public Device Device { get; set; } = new();

    /// <summary>False: of several fingers only the first counts.</summary>
    public bool AllowsMultiTouch { get; set; } = true;

    /// <summary>The player has had enough. Whoever runs the world ends it after the frame.</summary>
    public event Action? OnLeave;

    public void Leave() => OnLeave?.Invoke();

    /// <summary>The part of the screen that nothing of the device covers, in pixels.</summary>
    public Rect SafeArea =>
        new(0, Screen.CoveredBelow, Screen.Width, Math.Max(1, Screen.Height - Screen.CoveredAbove - Screen.CoveredBelow));
}
