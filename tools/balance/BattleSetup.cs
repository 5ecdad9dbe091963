namespace Vell.Balance;

/// <summary>An alien that takes part in a battle.</summary>
/// <param name="Alien">Its index in <see cref="Teams.Aliens"/>.</param>
/// <param name="Form">0 for the calm form, 1 for the bold one.</param>
public readonly record struct Fighter(int Alien, int Level, int Stars, int Form);

/// <summary>Everything that determines the course of a battle.</summary>
/// <param name="Habits">How the player plays.</param>
/// <param name="AiProfile">The name of the profile by which the computer plays, such as "Steady".</param>
/// <param name="Leader">
/// An opponent of the star map, who determines by which profiles the computer plays and when it swaps aliens. Null for <paramref name="AiProfile"/>
/// and the usual swaps.
/// </param>
/// <param name="HeroStars">The stars of the hero who improves the stats of the player's aliens. 0 if there is no hero.</param>
public sealed record BattleSetup(
    int Seed, Habits Habits, IReadOnlyList<Fighter> PlayerAliens, IReadOnlyList<Fighter> OpponentAliens, string AiProfile = "Steady",
    ICombatInstanceTemplate? Leader = null, int HeroStars = 0);
