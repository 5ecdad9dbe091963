namespace Vell.Balance;

/// <summary>An alien that takes part in a bout.</summary>
/// <param name="Form">0 for the calm form, 1 for the bold one.</param>
public readonly record struct Fighter(int Alien, int Level, int Stars, int Form);

/// <summary>Everything that determines the course of a bout.</summary>
/// <param name="Manner">The name of the profile by which the computer plays, such as "Steady".</param>
/// <param name="Leader">An authored opponent whose own profiles and changes of aliens are used instead. Null if there is none.</param>
/// <param name="HeroStars">The stars of the hero who improves the stats of the player's aliens. 0 if there is no hero.</param>
public sealed record BattleSetup(
    int Seed, Habits Habits, IReadOnlyList<Fighter> Players, IReadOnlyList<Fighter> Opponents, string Manner = "Steady",
    ICombatInstanceTemplate? Leader = null, int HeroStars = 0);
