namespace Vell.Game.Menu;

/// <summary>The play tab opens the day's opponents: the player comes back from one of them.</summary>
public sealed record QuickplayEntranceConfiguration;

/// <summary>The play tab opens the tournaments.</summary>
public sealed record TournamentEntranceConfiguration;

/// <summary>The menu announces nothing this time.</summary>
public sealed record PreventInterstitials;
