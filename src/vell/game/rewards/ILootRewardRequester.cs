using Vell.Game.Profile;

namespace Vell.Game.Rewards;

/// <summary>Draws what is in a loot box.</summary>
public interface ILootRewardRequester
{
    /// <summary>Adds the rewards to the request, and that the box was opened.</summary>
    void RequestLootReward(GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootFromInventory);
}
