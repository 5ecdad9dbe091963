namespace Vell.Game.Rewards;

/// <summary>A function for each kind of fixed reward. Null for kinds that don't matter.</summary>
public readonly record struct RewardSelector<T>(
    Func<FixedCharacterReward, T>? CharacterSelector = null,
    Func<FixedAlienReward, T>? AlienSelector = null,
    Func<FixedLootReward, T>? LootSelector = null,
    Func<FixedSetReward, T>? SetSelector = null,
    Func<Currency, T>? CurrencySelector = null,
    Func<FixedItemReward, T>? ItemSelector = null);
