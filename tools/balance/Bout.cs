namespace Vell.Balance;

/// <summary>One alien as it comes to a bout.</summary>
/// <param name="Form">0 is the calm one, 1 the bold one.</param>
public readonly record struct Fighter(int Alien, int Level, int Stars, int Form);

/// <summary>All that decides how a bout goes.</summary>
/// <param name="Manner">How the computer plays, like "Steady".</param>
public sealed record Bout(int Seed, Habits Habits, IReadOnlyList<Fighter> Players, IReadOnlyList<Fighter> Opponents, string Manner = "Steady");
