using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Game.Model;

/// <summary>Opens loot boxes.</summary>
public sealed class LootManipulator(ILootRewardRequester rewardRequester, IProfileKeyValueStore keyValueStore)
{
    int lastCountSent;

    /// <param name="currencyAmount">The price for skipping the timer. May be 0.</param>
    public void ApplyLootBox(
        GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootBox, CurrencyType currencyType, int currencyAmount)
    {
        rewardRequester.RequestLootReward(request, lootInstance, removeLootBox);
        request.AddCurrencyDelta(currencyType, -currencyAmount);
        // The store still shows the old count until the server has answered, and the next box may be opened before.
        lastCountSent = Math.Max(lastCountSent, keyValueStore.GetIntValue(VellKeyValueKeys.NumLootBoxesOpened)) + 1;
        request.AddItem(new ProfileRequestItemSetKeyValue(VellKeyValueKeys.NumLootBoxesOpened, new DataValue((long)lastCountSent)));
    }
}
