using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Tests.Profile;

namespace Vell.Tests.Model;

public class LootOpeningTests
{
    [Fact]
    public void Boxes_count_that_are_opened_before_the_server_answers()
    {
        var confirmed = new MutableDataContainer();
        confirmed.SetValue("lootOpened", 4);
        var loot = new LootManipulator(new NoRewards(), new MutableProfileKeyValueStore(confirmed));

        Assert.Equal((5, -50), Open(50));
        Assert.Equal((6, 0), Open(0));

        (int, int) Open(int price)
        {
            var request = TestRequests.Factory.Create(ProfileModificationReason.OpenLootBox);
            loot.ApplyLootBox(request, null!, removeLootBox: true, CurrencyType.PremiumCurrency, price);
            Assert.True(request.Items.TryGetFirst<ProfileRequestItemSetKeyValue>(out var count));
            return ((int)count.Value.AsInt64, request.GetCurrencyDelta(CurrencyType.PremiumCurrency));
        }
    }

    sealed class NoRewards : ILootRewardRequester
    {
        public void RequestLootReward(GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootFromInventory) { }
    }
}
