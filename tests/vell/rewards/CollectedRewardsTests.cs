using Vell.Tests.Profile;

namespace Vell.Tests.Rewards;

public class CollectedRewardsTests
{
    [Fact]
    public void What_was_sold_again_shows_apart_and_currencies_show_what_is_left_of_them()
    {
        using var profile = new TestProfile();
        var opened = profile.Receive("""
            { "addedAliens": [{ "baseID": "bolgrum", "archetypeID": "0", "instanceID": "a1", "tier": 1, "level": 1 },
                { "baseID": "bolgrum", "archetypeID": "0", "instanceID": "a2", "tier": 1, "level": 1 },
                { "baseID": "clackra", "archetypeID": "0", "instanceID": "a3", "tier": 1, "level": 1 }],
              "addedLootBoxes": [{ "baseID": "crystal_common", "instanceID": "b1" }],
              "addedCurrency": [{ "currencyType": "BasicCurrency", "deltaAmount": 50, "totalAmount": 50 }] }
            """);
        var first = profile.Receive("""
            { "removedAliens": ["a1"], "addedCurrency": [{ "currencyType": "PremiumCurrency", "deltaAmount": 100, "totalAmount": 100 }] }
            """);
        var second = profile.Receive("""
            { "removedAliens": ["a2"], "addedCurrency": [{ "currencyType": "PremiumCurrency", "deltaAmount": 100, "totalAmount": 200 }] }
            """);

        var rewards = profile.Get<CollectedRewards.Factory>().Create([opened, first, second], [new(CurrencyType.BasicCurrency, -50)]);
        Assert.Equal(["b1", "a3"], rewards.GetAllCollectedInstanceID());
        Assert.Equal(["a1", "a2"], rewards.soldTorkRewardItem.Select(alien => alien.ItemInformation.InstanceID));
        Assert.Equal([(CurrencyType.PremiumCurrency, 200)], rewards.collectedCurrencyReward.Select(currency => (currency.Type, currency.Amount)));
    }
}
