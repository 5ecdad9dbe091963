/*
 * Checks that LootManipulator puts the right count of opened crystals and the price into each
 * modification request. The local function Open sends one opening through it and reads both values
 * back from the request.
 */
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Tests.Profile;

namespace Vell.Tests.Model;

public class LootOpeningTests
{
    [Fact]
    public void Opened_crystals_are_counted_even_before_the_server_has_responded()
    {
        var storedValues = new MutableDataContainer();
        storedValues.SetValue("lootOpened", 4);
        var loot = new LootManipulator(new NoRewards(), new MutableProfileKeyValueStore(storedValues));

        // The store keeps its 4 until a response arrives.
        Assert.Equal((5, -50), Open(price: 50));
        // The stored 4 would give 5 again, so the manipulator has to remember the opening it has
        // already requested.
        Assert.Equal((6, 0), Open(price: 0));

        (int OpenedCrystals, int GemsDelta) Open(int price)
        {
            var request = TestRequests.Factory.Create(ProfileModificationReason.OpenLootBox);
            // The crystal can be null because NoRewards, the only receiver in this test, ignores
            // it.
            loot.ApplyLootBox(request, lootInstance: null!, removeLootBox: true, CurrencyType.PremiumCurrency, price);
            Assert.True(request.Items.TryGetFirst<ProfileRequestItemSetKeyValue>(out var count));
            return ((int)count.Value.AsInt64, request.GetCurrencyDelta(CurrencyType.PremiumCurrency));
        }
    }

    /// <summary>Adds no rewards to the request, so that the test needs no crystal.</summary>
    sealed class NoRewards : ILootRewardRequester
    {
        public void RequestLootReward(GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootFromInventory) { }
    }
}
