namespace Vell.Legacy.Arena;

/// <summary>The leader of a team in the arena.</summary>
public sealed class CombatCharacterInstance;
