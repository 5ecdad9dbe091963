/*
 * Sums an alien's base and growth points for each stat through AlienGrowth, as a snapshot for one
 * tier and level.
 */
namespace Vell.Game.Model;

/// <summary>The points behind an alien's four stats, before they are converted to battle values.</summary>
public sealed class AlienPoints
{
    readonly Dictionary<AlienStatType, CharacterStat> alienPointsDictionary = [];

    public IReadOnlyDictionary<AlienStatType, CharacterStat> AlienPointsDictionary => alienPointsDictionary;

    public CharacterStat GetPoints(AlienStatType statType) => alienPointsDictionary[statType];

    public sealed class Factory(GameConstantsScriptable gameConstants)
    {
        public AlienPoints Create(IAlienBase alienBase, int tier, int level)
        {
            var points = new AlienPoints();
            // Adds an entry for each declared stat, so that GetPoints finds its key.
            foreach (var type in Enum.GetValues<AlienStatType>())
                points.alienPointsDictionary.Add(type, GetPointsForLevel(level, tier, alienBase, type));
            return points;
        }

        /// <summary>
        /// Takes level before tier, unlike Create, and swapped ints would still compile. Both kinds
        /// of points count equally, so 10 and 4 give 14, while AlienStats weights them separately.
        /// </summary>
        internal CharacterStat GetPointsForLevel(int level, int tier, IAlienBase forBase, AlienStatType andType) =>
            new(AlienGrowth.GetBasePoints(forBase, andType)
                + AlienGrowth.GetGrowthPoints(level, tier, forBase, andType, gameConstants.StatBalanceScriptable));
    }
}
