namespace Vell.Balance;

/// <summary>One alien as it comes to a bout.</summary>
/// <param name="Form">0 is the calm one, 1 the bold one.</param>
public readonly record struct Fighter(int Alien, int Level, int Stars, int Form);

/// <summary>All that decides how a bout goes.</summary>
/// <param name="Manner">How the computer plays, like "Steady".</param>
/// <param name="Leader">Whose own manners and changes of aliens count instead; null: nobody's.</param>
/// <param name="HeroStars">Those of the hero who lends the player's aliens his stats; 0: there is none.</param>
public sealed record Bout(
    int Seed, Habits Habits, IReadOnlyList<Fighter> Players, IReadOnlyList<Fighter> Opponents, string Manner = "Steady",
    ICombatInstanceTemplate? Leader = null, int HeroStars = 0);
