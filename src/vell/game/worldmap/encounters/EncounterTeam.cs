namespace Vell.Game.WorldMap;

/// <summary>One side of a battle. It has lists of its own, but the recipes in them may be shared.</summary>
public sealed class EncounterTeam(
    float difficulty, IEnumerable<CombatCharacterInstanceRecipe> characters, IEnumerable<AlienInstanceRecipe> aliens)
{
    /// <summary>The first hero is the leader.</summary>
    public List<CombatCharacterInstanceRecipe> Characters { get; } = [.. characters];

    /// <summary>In the order in which they fight.</summary>
    public List<AlienInstanceRecipe> Aliens { get; } = [.. aliens];

    /// <summary>How hard the team is to beat. The list of quick battles compares the values of both sides.</summary>
    public float Difficulty { get; } = difficulty;

    /// <summary>Throws if there are no aliens.</summary>
    public int HighestLevel => Aliens.Max(alien => alien.Progress.Level.Current);

    /// <summary>Describes the aliens that fought, for distributing the experience.</summary>
    /// <param name="didWin">Null if neither side has won.</param>
    public IEnumerable<EncounterRewardInfoAlien> Describe(bool? didWin) => Aliens.Select(alien =>
        new EncounterRewardInfoAlien { InstanceId = alien.InstanceID, DidWinBattle = didWin, Level = alien.Progress.Level.Current });
}
