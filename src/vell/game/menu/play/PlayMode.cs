using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>A way to play that the tab offers.</summary>
sealed class PlayMode(Words title, string plate, string icon, Action open)
{
    public Words Title => title;
    public string Plate => "kit/frames/" + plate;
    public string Icon => "kit/icons/" + icon;
    public Action Open => open;

    /// <summary>Its name in the profile's list of modes that have been shown open; null: it is open from the beginning.</summary>
    public string? SaveId { get; init; }
    public Func<int> GetPriority { get; init; } = static () => 0;

    /// <summary>What is still to be done; null: it is open.</summary>
    public Func<Words?> GetLockedReason { get; init; } = static () => null;

    /// <summary>It is closed because all of it is won.</summary>
    public Func<bool> IsBeaten { get; init; } = static () => false;

    /// <summary>What it led to has ended while the menu is open.</summary>
    public Func<bool> IsOver { get; init; } = static () => false;

    /// <summary>A line about an open mode.</summary>
    public required Func<string> Describe { get; init; }

    /// <summary>For developers, below all others.</summary>
    public bool IsDebug { get; init; }

    /// <summary>Its next prize is shown on the button; null: always the same icon.</summary>
    public Func<IWorldMapData?> GetGalaxy { get; init; } = static () => null;
    public NavigablePlayPanelButton Button { get; set; } = null!;
}
