/*
 * Checks how RewardDescriptionService sorts rewards, names them and picks their pictures. The
 * constructor replaces the texts of a TestProfile with a few known ones, so titles can be compared
 * exactly, while heroes, crystals and maps come from the game's content. The last test also
 * changes the progress on a map, because it decides which rewards are shown.
 */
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
        // Has to happen before the service is resolved below, so that it is created with these
        // texts.
        profile.Container.Rebind<LocalizationHelper>().ToInstance(TestTexts.CreateHelper(
            ("premium_currency_title", "[#amount] gems"), ("basic_currency_title", "[#amount] coins"), ("item_title_xpboostertype_medium", "[#amount] lunches"),
            ("hero_vell_name", "Vell"), ("offer", "Only today: [#default] and [#amount_basic] coins")));
        descriptions = profile.Get<RewardDescriptionService>();
    }

    public void Dispose() => profile.Dispose();

    [Fact]
    public void Rewards_are_sorted_by_type_and_described_by_a_name_and_a_picture()
    {
        // The nine entries give eight rewards, because the two amounts of coins are merged: 50 +
        // 25 = 75. The entries are deliberately out of order, so the result shows that they are
        // sorted.
        var rewards = new FixedRewards
        {
            FixedItemRewards = [new() { ItemType = "XpBoosterType_Medium", Quantity = 3 }],
            CurrencyRewards = [new(CurrencyType.BasicCurrency, 50), new(CurrencyType.PremiumCurrency, 10), new(CurrencyType.BasicCurrency, 25)],
            FixedLootRewards = [new() { lootID = "crystal_rare" }, new() { lootID = "crystal_common" }],
            FixedCharacterRewards = [new() { characterId = "nima", starTier = 1 }, new() { characterId = "nobody", starTier = 3 }, new() { characterId = "vell", starTier = 3, level = 4 }],
        };
        // Heroes are sorted by stars and levels, crystals by their IDs, and gems come before coins.
        // "~" marks a text that this test doesn't define. The hero "nobody" doesn't exist, so its description is empty.
        Assert.Equal(
            ["Vell fighters/vell/portrait", " ", "~hero_nima_name fighters/nima/portrait",
             "~crystal_common_name kit/icons/crystal_common", "~crystal_rare_name kit/icons/crystal_rare",
             "10 gems kit/icons/currency_premium", "75 coins kit/icons/currency_basic", "3 lunches kit/icons/tea"],
            descriptions.SortRewards(rewards).Select(reward => $"{descriptions.GetLocalizedTitleFromObject(reward)} {descriptions.GetSimpleAsset(reward)}".Replace("Resources/", "")));
    }

    [Fact]
    public void The_title_of_an_offer_lists_its_rewards_or_uses_a_text_of_its_own()
    {
        var rewards = new FixedRewards { CurrencyRewards = [new(CurrencyType.BasicCurrency, 50), new(CurrencyType.PremiumCurrency, 10)] };
        // Without a text of its own, the title names just the first reward after sorting, which is
        // the gems although the coins are listed first. The typed default selects the overload for
        // a LocalizationPair.
        Assert.Equal("10 gems", descriptions.CreateTitleFromRewards(default(LocalizationPair), rewards));
        // The usual title "10 gems" takes the place of [#default], and the 50 coins that of
        // [#amount_basic].
        Assert.Equal("Only today: 10 gems and 50 coins", descriptions.CreateTitleFromRewards(new LocalizationPair("offer", LocalizedTextCategory.shop), rewards));
        // There are only two rewards.
        Assert.Equal("", descriptions.CreateTitleFromRewards((string?)null, rewards, rewardIndex: 9));
    }

    [Fact]
    public void A_galaxy_shows_only_rewards_that_can_still_be_won()
    {
        // Counted before the progress changes, and compared only by the difference, so the test
        // doesn't depend on how many rewards the map has. It does need a visible reward at the
        // first node of the first zone.
        int rewardCount = descriptions.GetVisualRewardsForGalaxy("MapTrainingMode").Count();
        var firstZone = profile.Get<VellGalaxyMapDatabase>().GetGalaxyForId("MapTrainingMode")!.Zones[0];
        // Completing this one node takes away one reward, as it can't be won again.
        profile.Maps.GetOrCreateMapProgress("MapTrainingMode")!.CreateNodeSave(firstZone.Id, firstZone.Nodes[0].Id).State = WorldMapNodeState.Complete;
        Assert.Equal(rewardCount - 1, descriptions.GetVisualRewardsForGalaxy("MapTrainingMode").Count());
        // There is no galaxy with this ID.
        Assert.Empty(descriptions.GetVisualRewardsForGalaxy("Closed"));
    }
}
