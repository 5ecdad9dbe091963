namespace Vell.Game.Rewards;

/// <summary>One answer for each kind of fixed reward.</summary>
public readonly record struct RewardSelector<T>(
    Func<FixedCharacterReward, T> CharacterSelector,
    Func<FixedAlienReward, T> AlienSelector,
    Func<FixedLootReward, T> LootSelector,
    Func<FixedSetReward, T> SetSelector,
    Func<Currency, T> CurrencySelector,
    Func<FixedItemReward, T> ItemSelector);
