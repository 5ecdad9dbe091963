/*
 * Rates each alien as a whole number from its health and its tile stats, and returns the highest
 * rating as a float. Both overloads reduce their aliens to pairs of representation and progress,
 * which Highest passes through DifficultyOf. The player's own team takes the same path with the
 * equipped aliens of the inventory.
 */
namespace Vell.Game.Model;

/// <summary>Estimates how hard a team is to beat, judged by its strongest alien. Its heroes have no effect.</summary>
public sealed class TeamDifficultyHelper(IReadableInventory inventory, AlienPoints.Factory torkPointsFactory)
{
    const int HealthPointsPerDifficulty = 3;
    const int TilePointsPerDifficulty = 4;

    public float CalculateApproximateLoadoutDifficulty(
        IReadOnlyList<CombatCharacterInstanceRecipe> characters, IReadOnlyList<AlienInstanceRecipe> aliens) =>
        Highest(aliens.Select(alien => (alien.Representation, alien.Progress)));

    public float CalculateApproximateLoadoutDifficulty(
        IReadOnlyList<IInventoryCharacterInstance> characters, IReadOnlyList<IInventoryAlienInstance> aliens) =>
        Highest(aliens.Select(alien => (alien.Representation, alien.Progress)));

    public float CalculatePlayersApproximateCurrentLoadoutDifficulty() =>
        CalculateApproximateLoadoutDifficulty([], inventory.GetEquipedAliens());

    /// <summary>
    /// An empty team gives 0, because DefaultIfEmpty supplies it where Max alone would throw.
    /// </summary>
    float Highest(IEnumerable<(IAlienRepresentation Representation, IAlienProgress Progress)> aliens) =>
        aliens.Select(alien => DifficultyOf(alien.Representation.AlienBase, alien.Progress)).DefaultIfEmpty().Max();

    int DifficultyOf(IAlienBase alienBase, IAlienProgress progress)
    {
        var points = torkPointsFactory.Create(alienBase, progress.StarTier.Current, progress.Level.Current);
        int tilePoints = Total(AlienStatType.Smart) + Total(AlienStatType.Speed) + Total(AlienStatType.Strength);
        // Each division drops its own remainder: health 100 and tile points 135 give 33 + 33 = 66.
        return Total(AlienStatType.Health) / HealthPointsPerDifficulty + tilePoints / TilePointsPerDifficulty;

        int Total(AlienStatType type) => points.GetPoints(type).TotalStatValue;
    }
}
