namespace Vell.Game.Rewards;

/// <summary>A set of rewards, all of which are granted.</summary>
public interface IFixedRewards
{
    List<FixedCharacterReward> FixedCharacterRewards { get; }
    List<FixedAlienReward> FixedAlienRewards { get; }
    List<FixedLootReward> FixedLootRewards { get; }
    List<FixedSetReward> FixedSetRewards { get; }
    List<FixedItemReward> FixedItemRewards { get; }

    /// <summary>Whether the crystals can be opened at once, without waiting for a timer.</summary>
    bool IsLootReadyToOpen { get; }
    int XPReward { get; }
    List<Currency> CurrencyRewards { get; }
}

public sealed class FixedCharacterReward
{
    public string characterId = "";
    public int starTier = 1;
    public int level = 1;
    public int number = 1;
}

public sealed class FixedAlienReward
{
    public string alienId = "";
    public int starTier = 1;
    public int level = 1;
    public int number = 1;

    /// <summary>0 for the alien's first form, 1 for its second.</summary>
    public int archetypeId = 1;
}

/// <summary>One or more crystals of the same kind.</summary>
public sealed class FixedLootReward
{
    public string lootID = "";
    public int number = 1;
}

/// <summary>A hero and an alien that are given together.</summary>
public sealed class FixedSetReward
{
    public int starTier = 1;
    public int level = 1;
    public string setID = "";
    public int number = 1;
}

/// <summary>A number of XP boosters, the only items so far that have a type (see <see cref="ItemTypeUtility"/>) instead of a base definition.</summary>
public sealed class FixedItemReward
{
    public string ItemType = "";
    public int Quantity;
}
