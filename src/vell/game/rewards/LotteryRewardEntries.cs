using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Rewards;

/// <summary>A lottery reward with a star tier, which can be requested as a <see cref="SelectableStarTier"/>, and a level, which can be requested as an int.</summary>
public abstract class LotteryTierReward : ILotteryReward
{
    public float percentChance;
    public int starTier = 1;
    public int level = 1;

    public float PercentChance => percentChance;

    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        object? value = typeof(T) == typeof(SelectableStarTier) ? new SelectableStarTier(starTier) : typeof(T) == typeof(int) ? level : null;
        result = value is T found ? found : default;
        return value != null;
    }
}

public sealed class LotteryCharacterReward : LotteryTierReward
{
    public List<CharacterRewardTag> characterRewardTags = [];
}

/// <summary>A hero and an alien that are won together.</summary>
public sealed class LotterySetReward : LotteryTierReward
{
    public List<SetRewardTag> setRewardTags = [];
}

public sealed class LotteryAlienReward : LotteryTierReward
{
    public List<AlienRewardTag> alienRewardTags = [];
}

/// <summary>A crystal. It has neither a star tier nor a level, so nothing can be requested from it.</summary>
public sealed class LotteryLootReward : ILotteryReward
{
    public float percentChance;
    public List<LootRewardTags> lootRewardTags = [];

    public float PercentChance => percentChance;

    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        result = default;
        return false;
    }
}
