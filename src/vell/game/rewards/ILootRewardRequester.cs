using Vell.Game.Profile;

namespace Vell.Game.Rewards;

/// <summary>Draws the contents of crystals.</summary>
public interface ILootRewardRequester
{
    /// <summary>Adds the rewards to the request, and an item which says that the crystal was opened.</summary>
    void RequestLootReward(GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootFromInventory);
}
