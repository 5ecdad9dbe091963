namespace Vell.Legacy.Arena;

/// <summary>The scenery of a battlefield as a whole.</summary>
public sealed class TorkStadium : Component;
