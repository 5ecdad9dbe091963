namespace Vell.Game.WorldMap;

/// <summary>One side of a battle. Its lists are its own; the recipes in them may be shared.</summary>
public sealed class EncounterTeam(
    float difficulty, IEnumerable<CombatCharacterInstanceRecipe> characters, IEnumerable<AlienInstanceRecipe> aliens)
{
    /// <summary>The first one leads.</summary>
    public List<CombatCharacterInstanceRecipe> Characters { get; } = [.. characters];

    /// <summary>In the order in which they fight.</summary>
    public List<AlienInstanceRecipe> Aliens { get; } = [.. aliens];
    public float Difficulty { get; } = difficulty;

    /// <summary>There must be an alien.</summary>
    public int HighestLevel => Aliens.Max(alien => alien.Progress.Level.Current);

    /// <summary>Who fought, for the sharing out of experience.</summary>
    public IEnumerable<EncounterRewardInfoAlien> Describe(bool? didWin) => Aliens.Select(alien =>
        new EncounterRewardInfoAlien { InstanceId = alien.InstanceID, DidWinBattle = didWin, Level = alien.Progress.Level.Current });
}
