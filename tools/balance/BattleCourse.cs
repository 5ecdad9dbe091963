namespace Vell.Balance;

/// <summary>What happened in the course of a battle.</summary>
/// <param name="OpenUntil">After this many seconds the winner was always ahead.</param>
/// <param name="Behind">How far the winner was behind at worst, as a share of the full health.</param>
/// <param name="Player">What the player did.</param>
public readonly record struct BattleCourse(float OpenUntil, float Behind, ActionCounts Player);

/// <summary>How often a player used each ability and changed the alien.</summary>
public record struct ActionCounts(int First, int Middle, int Third, int Changes);
