namespace Vell.Game.Rewards;

/// <summary>One answer for each kind of fixed reward; kinds that don't matter have none.</summary>
public readonly record struct RewardSelector<T>(
    Func<FixedCharacterReward, T>? CharacterSelector = null,
    Func<FixedAlienReward, T>? AlienSelector = null,
    Func<FixedLootReward, T>? LootSelector = null,
    Func<FixedSetReward, T>? SetSelector = null,
    Func<Currency, T>? CurrencySelector = null,
    Func<FixedItemReward, T>? ItemSelector = null);
