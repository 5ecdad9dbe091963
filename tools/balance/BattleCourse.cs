namespace Vell.Balance;

/// <summary>What happened in the course of a battle.</summary>
/// <param name="WinnerAheadSince">After this many seconds the winner was always ahead.</param>
/// <param name="LargestDeficit">How far the winner was behind at worst, as a share of the full health.</param>
/// <param name="Player">What the player did.</param>
public readonly record struct BattleCourse(float WinnerAheadSince, float LargestDeficit, ActionCounts Player);

/// <summary>How often a player used the first, second and third ability of an alien, and swapped aliens.</summary>
public record struct ActionCounts(int First, int Second, int Third, int Swaps);
