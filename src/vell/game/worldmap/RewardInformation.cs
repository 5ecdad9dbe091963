using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

/// <summary>Everything that a battle, a purchase or a gift gives.</summary>
public struct RewardInformation
{
    public IFixedRewards? fixedReward;
    public ILotteryRewards? lotteryReward;

    /// <summary>Tags that are added to the player's account.</summary>
    public List<VellUserTag>? userTagRewards;

    /// <inheritdoc cref="IEncounterInstance.CurrencyMultiplier"/>
    public IReadOnlyDictionary<CurrencyType, float>? CurrencyMultiplier;
    public float XPMultiplier;

    /// <summary>The node of the star map that becomes complete when the reward is given. Null if the reward has nothing to do with the map.</summary>
    public WorldMapNodeUrl? nodeToComplete;

    public void SetNodeToComplete(WorldMapNodeUrl worldMapNodeUrl) => nodeToComplete = worldMapNodeUrl;

    public readonly bool TryGetCompleteNode(out WorldMapNodeUrl completedNode)
    {
        completedNode = nodeToComplete.GetValueOrDefault();
        return nodeToComplete.HasValue;
    }

    /// <summary>Returns the id of the prize that a node shows: preferably a crystal, then a hero, an alien, or a set of both. Empty if there is none.</summary>
    public readonly string GetFirstFixedRewardID()
    {
        if (fixedReward == null) return "";
        if (fixedReward.FixedLootRewards is [var loot, ..]) return loot.lootID;
        if (fixedReward.FixedCharacterRewards is [var hero, ..]) return hero.characterId;
        if (fixedReward.FixedAlienRewards is [var alien, ..]) return alien.alienId;
        return fixedReward.FixedSetRewards is [var set, ..] ? set.setID : "";
    }
}
