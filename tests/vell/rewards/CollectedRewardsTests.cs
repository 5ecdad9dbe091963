/*
 * Checks how CollectedRewards sums up several profile changes as one result. A TestProfile
 * receives three changes in order, one that adds aliens and two that sell some of them, and the
 * responses go to the factory together. The order matters, because the sales remove aliens that
 * the first change has added.
 */
using Vell.Tests.Profile;

namespace Vell.Tests.Rewards;

public class CollectedRewardsTests
{
    [Fact]
    public void Collected_rewards_list_sold_aliens_separately_and_the_net_amount_of_currencies()
    {
        using var profile = new TestProfile();
        var opening = profile.Receive("""
            { "addedAliens": [{ "baseID": "bolgrum", "archetypeID": "0", "instanceID": "a1", "tier": 1, "level": 1 },
                { "baseID": "bolgrum", "archetypeID": "0", "instanceID": "a2", "tier": 1, "level": 1 },
                { "baseID": "clackra", "archetypeID": "0", "instanceID": "a3", "tier": 1, "level": 1 }],
              "addedLootBoxes": [{ "baseID": "crystal_common", "instanceID": "b1" }],
              "addedCurrency": [{ "currencyType": "BasicCurrency", "deltaAmount": 50, "totalAmount": 50 }] }
            """);
        var firstSale = profile.Receive("""
            { "removedAliens": ["a1"], "addedCurrency": [{ "currencyType": "PremiumCurrency", "deltaAmount": 100, "totalAmount": 100 }] }
            """);
        var secondSale = profile.Receive("""
            { "removedAliens": ["a2"], "addedCurrency": [{ "currencyType": "PremiumCurrency", "deltaAmount": 100, "totalAmount": 200 }] }
            """);

        // The crystal has cost as many coins as it contained, so only gems remain.
        var rewards = profile.Get<CollectedRewards.Factory>().Create([opening, firstSale, secondSale], currencyDeltas: [new(CurrencyType.BasicCurrency, -50)]);
        // The aliens a1 and a2 are missing because they were sold, and the crystal comes before
        // the alien that is left.
        Assert.Equal(["b1", "a3"], rewards.GetAllCollectedInstanceID());
        Assert.Equal(["a1", "a2"], rewards.soldTorkRewardItem.Select(alien => alien.ItemInformation.InstanceID));
        // The amounts are the sums of the deltas: 100 + 100 = 200 gems, not the totals 100 + 200.
        // The coins come to 50 - 50 = 0 and are left out.
        Assert.Equal([(CurrencyType.PremiumCurrency, 200)], rewards.collectedCurrencyReward.Select(currency => (currency.Type, currency.Amount)));
    }
}
