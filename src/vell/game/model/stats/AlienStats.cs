namespace Vell.Game.Model;

/// <summary>The four stats that an alien fights with, for the tier and level that it had when they were calculated.</summary>
public sealed class AlienStats
{
    /// <summary>A hero's stat of this value doubles the alien's stat.</summary>
    const float HeroStatForFullBonus = 200;

    readonly Dictionary<AlienStatType, CharacterStat> torkStatDictionary = [];

    public IReadOnlyDictionary<AlienStatType, CharacterStat> TorkStatDictionary => torkStatDictionary;

    public CharacterStat GetStat(AlienStatType statType) => torkStatDictionary[statType];

    public sealed class Factory(GameConstantsScriptable gameConstants)
    {
        /// <param name="characterInstance">The hero that the alien fights for. Raises the alien's stats.</param>
        public AlienStats Create(IAlienBase alienBase, int tier, int level, CharacterInstanceRecipe? characterInstance)
        {
            var stats = new AlienStats();
            foreach (var type in Enum.GetValues<AlienStatType>())
            {
                var stat = GetStatForLevel(level, tier, alienBase, type);
                if (characterInstance?.Stats.CharacterStatDictionary.GetValueOrDefault((CharacterStatType)type) is { } heroStat)
                {
                    stat.GenerateStatBonusLens(
                        StatBonusType.MultiplyBase, CharacterStatChangeReason.Bonus, heroStat.TotalStatValue / HeroStatForFullBonus);
                }
                stats.torkStatDictionary.Add(type, stat);
            }
            return stats;
        }

        internal CharacterStat GetStatForLevel(int level, int tier, IAlienBase forBase, AlienStatType andType)
        {
            var balance = gameConstants.StatBalanceScriptable;
            int growthPoints = AlienGrowth.GetGrowthPoints(level, tier, forBase, andType, balance);
            return new(balance.GetFoundationHealthValue(andType, tier)
                + AlienGrowth.GetBasePoints(forBase, andType) * balance.GetBaseStatValue(andType)
                + (int)MathF.Floor(balance.GetGrowthStatValue(andType) * growthPoints));
        }
    }
}
