namespace Vell.Game.Menu;

/// <summary>Tells the play tab to open the list of the day's opponents, because the player returns from a battle against one of them.</summary>
public sealed record QuickplayEntranceConfiguration;

/// <summary>Tells the play tab to open the tournaments.</summary>
public sealed record TournamentEntranceConfiguration;

/// <summary>Tells the menu not to show any announcement this time.</summary>
public sealed record PreventInterstitials;
