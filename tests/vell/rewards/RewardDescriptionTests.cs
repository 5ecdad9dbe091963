using Vell.Framework.Localization;
using Vell.Game.WorldMap;
using Vell.Tests.Model;
using Vell.Tests.Profile;

namespace Vell.Tests.Rewards;

public sealed class RewardDescriptionTests : IDisposable
{
    readonly TestProfile profile = new();
    readonly RewardDescriptionService descriptions;

    public RewardDescriptionTests()
    {
        profile.Container.Rebind<LocalizationHelper>().ToInstance(TestTexts.Helper(
            ("premium_currency_title", "[#amount] gems"), ("basic_currency_title", "[#amount] coins"), ("item_title_xpboostertype_medium", "[#amount] lunches"),
            ("hero_vell_name", "Vell"), ("offer", "Only today: [#default] and [#amount_basic] coins")));
        descriptions = profile.Get<RewardDescriptionService>();
    }

    public void Dispose() => profile.Dispose();

    [Fact]
    public void Rewards_show_in_their_order_with_pictures_and_names()
    {
        var rewards = new FixedRewards
        {
            FixedItemRewards = [new() { ItemType = "XpBoosterType_Medium", Quantity = 3 }],
            CurrencyRewards = [new(CurrencyType.BasicCurrency, 50), new(CurrencyType.PremiumCurrency, 10), new(CurrencyType.BasicCurrency, 25)],
            FixedLootRewards = [new() { lootID = "crystal_rare" }, new() { lootID = "crystal_common" }],
            FixedCharacterRewards = [new() { characterId = "nima", starTier = 1 }, new() { characterId = "nobody", starTier = 3 }, new() { characterId = "vell", starTier = 3, level = 4 }],
        };
        Assert.Equal(
            ["Vell fighters/vell/portrait", " ", "~hero_nima_name fighters/nima/portrait",
             "~crystal_common_name kit/icons/crystal_common", "~crystal_rare_name kit/icons/crystal_rare",
             "10 gems kit/icons/currency_premium", "75 coins kit/icons/currency_basic", "3 lunches kit/icons/tea"],
            descriptions.SortRewards(rewards).Select(reward => $"{descriptions.GetLocalizedTitleFromObject(reward)} {descriptions.GetSimpleAsset(reward)}".Replace("Resources/", "")));
    }

    [Fact]
    public void An_offer_may_have_words_of_its_own()
    {
        var rewards = new FixedRewards { CurrencyRewards = [new(CurrencyType.BasicCurrency, 50), new(CurrencyType.PremiumCurrency, 10)] };
        Assert.Equal("10 gems", descriptions.CreateTitleFromRewards(default(LocalizationPair), rewards));
        Assert.Equal("Only today: 10 gems and 50 coins", descriptions.CreateTitleFromRewards(new LocalizationPair("offer", LocalizedTextCategory.shop), rewards));
        Assert.Equal("", descriptions.CreateTitleFromRewards((string?)null, rewards, rewardIndex: 9));
    }

    [Fact]
    public void A_galaxy_shows_what_is_left_to_win()
    {
        int all = descriptions.GetVisualRewardsForGalaxy("MapTrainingMode").Count();
        var first = profile.Get<VellGalaxyMapDatabase>().GetGalaxyForId("MapTrainingMode")!.Zones[0];
        profile.Maps.GetOrCreateMapProgress("MapTrainingMode")!.CreateNodeSave(first.Id, first.Nodes[0].Id).State = WorldMapNodeState.Complete;
        Assert.Equal(all - 1, descriptions.GetVisualRewardsForGalaxy("MapTrainingMode").Count());
        Assert.Empty(descriptions.GetVisualRewardsForGalaxy("Closed"));
    }
}
