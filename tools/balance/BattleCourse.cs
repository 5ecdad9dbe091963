namespace Vell.Balance;

/// <summary>How a battle went on its way.</summary>
/// <param name="OpenUntil">After this many seconds the winner was always ahead.</param>
/// <param name="Behind">How far the winner was behind at worst, as a share of the whole health.</param>
/// <param name="Player">What the player did.</param>
public readonly record struct BattleCourse(float OpenUntil, float Behind, ActionCounts Player);

/// <summary>How often somebody used the abilities of the aliens, and changed them.</summary>
public record struct ActionCounts(int First, int Middle, int Third, int Changes);
