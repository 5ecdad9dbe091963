using System.Diagnostics.CodeAnalysis;

namespace Vell.Game.Rewards;

/// <summary>A draw that gives something at a star tier and level, and tells both to who asks.</summary>
public abstract class LotteryTierReward : ILotteryReward
{
    public float percentChance;
    public int starTier = 1;
    public int level = 1;

    public float PercentChance => percentChance;

    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        object? payload = typeof(T) == typeof(SelectableStarTier) ? new SelectableStarTier(starTier) : typeof(T) == typeof(int) ? level : null;
        result = payload is T found ? found : default;
        return payload != null;
    }
}

public sealed class LotteryCharacterReward : LotteryTierReward
{
    public List<CharacterRewardTag> characterRewardTags = [];
}

public sealed class LotterySetReward : LotteryTierReward
{
    public List<SetRewardTag> setRewardTags = [];
}

public sealed class LotteryAlienReward : LotteryTierReward
{
    public List<AlienRewardTag> alienRewardTags = [];
}

/// <summary>A box has neither stars nor a level: there is nothing to tell.</summary>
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
