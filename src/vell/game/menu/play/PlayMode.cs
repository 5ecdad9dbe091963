using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>A mode that the play tab offers.</summary>
sealed class PlayMode(UIText title, string plate, string icon, Action open)
{
    public UIText Title => title;
    public string Plate => "kit/frames/" + plate;
    public string Icon => "kit/icons/" + icon;
    public Action Open => open;

    /// <summary>The id with which the profile remembers that the player has seen the mode unlocked. Null if it's unlocked from the beginning.</summary>
    public string? SaveId { get; init; }

    /// <summary>Returns the place in the list: modes with higher values come first. Locked modes follow below the others.</summary>
    public Func<int> GetPriority { get; init; } = static () => 0;

    /// <summary>Returns what the player must do to unlock the mode; null if it's unlocked.</summary>
    public Func<UIText?> GetLockedReason { get; init; } = static () => null;

    /// <summary>Whether the mode is locked because everything in it has been won.</summary>
    public Func<bool> IsBeaten { get; init; } = static () => false;

    /// <summary>Whether the mode has ended while the menu is open.</summary>
    public Func<bool> IsOver { get; init; } = static () => false;

    /// <summary>Returns a line about the unlocked mode.</summary>
    public required Func<string> Describe { get; init; }

    /// <summary>Whether the mode is for developers only. It then comes below all others.</summary>
    public bool IsDebug { get; init; }

    /// <summary>Returns the galaxy whose next prize is shown on the button; null to show always the same icon.</summary>
    public Func<IWorldMapData?> GetGalaxy { get; init; } = static () => null;
    public NavigablePlayPanelButton Button { get; set; } = null!;
}
