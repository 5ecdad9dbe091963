namespace Vell.Game.Model;

/// <summary>The four stats of a hero at a star tier.</summary>
public sealed class CharacterStats
{
    readonly Dictionary<CharacterStatType, CharacterStat> characterStatDictionary = [];

    public IReadOnlyDictionary<CharacterStatType, CharacterStat> CharacterStatDictionary => characterStatDictionary;

    public CharacterStat GetStat(CharacterStatType statType) => characterStatDictionary[statType];

    public sealed class Factory(GameConstantsScriptable gameConstants)
    {
        /// <summary>The level changes nothing: heroes grow by their stars alone.</summary>
        public CharacterStats Create(ICharacterBase characterBase, int tier, int level)
        {
            var stats = new CharacterStats();
            foreach (var type in Enum.GetValues<CharacterStatType>())
                stats.characterStatDictionary.Add(type, GetStatForLevel(level, tier, characterBase, type));
            return stats;
        }

        internal CharacterStat GetStatForLevel(int level, int tier, ICharacterBase characterBase, CharacterStatType statType)
        {
            var balance = gameConstants.StatBalanceScriptable;
            int foundation = balance.GetFoundationHealthValue(statType, tier);
            // An alien's foundation is added to the value of its points; a hero's foundation multiplies it. A foundation of 0 leaves it as it is.
            return new((foundation + 1) * GetPoints(characterBase, statType) * balance.GetBaseStatValue(statType));
        }

        static int GetPoints(ICharacterBase characterBase, CharacterStatType statType) => statType switch
        {
            CharacterStatType.Smart => characterBase.BaseSmartBonus,
            CharacterStatType.Speed => characterBase.BaseSpeedBonus,
            CharacterStatType.Strength => characterBase.BaseStrengthBonus,
            CharacterStatType.Health => characterBase.BaseHealthBonus,
            _ => 0,
        };
    }
}
