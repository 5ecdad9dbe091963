using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Game.Model;

/// <summary>Opens crystals (loot boxes).</summary>
public sealed class LootManipulator(ILootRewardRequester rewardRequester, IProfileKeyValueStore keyValueStore)
{
    int lastCountSent;

    /// <summary>Adds everything to the request that opens the crystal: its rewards, the payment and the new count of opened crystals.</summary>
    /// <param name="currencyAmount">The price for skipping the timer. May be 0.</param>
    public void ApplyLootBox(
        GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootBox, CurrencyType currencyType, int currencyAmount)
    {
        rewardRequester.RequestLootReward(request, lootInstance, removeLootBox);
        request.AddCurrencyDelta(currencyType, -currencyAmount);
        // The store has the old count until the server's response arrives, and the next crystal may be opened before.
        lastCountSent = Math.Max(lastCountSent, keyValueStore.GetIntValue(VellKeyValueKeys.NumLootBoxesOpened)) + 1;
        request.AddItem(new ProfileRequestItemSetKeyValue(VellKeyValueKeys.NumLootBoxesOpened, new DataValue((long)lastCountSent)));
    }
}
