namespace Vell.Game.Rewards;

/// <summary>Functions that turn a fixed reward into a result, one for each kind of reward. Null for kinds without a result.</summary>
public readonly record struct RewardSelector<T>(
    Func<FixedCharacterReward, T>? CharacterSelector = null,
    Func<FixedAlienReward, T>? AlienSelector = null,
    Func<FixedLootReward, T>? LootSelector = null,
    Func<FixedSetReward, T>? SetSelector = null,
    Func<Currency, T>? CurrencySelector = null,
    Func<FixedItemReward, T>? ItemSelector = null);
