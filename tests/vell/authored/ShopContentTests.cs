using Vell.Game.Battle;
using Vell.Game.LiveEvents;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Tests.Authored;

/// <summary>Checks the content of offers, sales and challenges.</summary>
public sealed class ShopContentTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Every_shop_offer_has_a_unique_ID_a_price_a_reward_and_a_tab()
    {
        var gemOffers = world.Resources.LoadAll<VellVirtualCurrencyShopItem>();
        var moneyOffers = world.Resources.LoadAll<VellRealCurrencyShopItem>();
        Assert.Distinct(gemOffers.Select(offer => offer.Id));
        Assert.Distinct(moneyOffers.Select(offer => offer.Id));
        var skus = moneyOffers.SelectMany(offer => new[] { offer.Sku, offer.DiscountSku }).Where(sku => sku.Length > 0).ToList();
        Assert.Distinct(skus);
        // The shop would leave out an offer that the store doesn't sell.
        Assert.Empty(skus.Except(world.Resources.Load<LocalStoreScriptable>(LocalStoreScriptable.Path).Products.Select(product => product.Sku)));
        Assert.All(gemOffers, offer => Assert.True(offer is { Amount: > 0, FixedRewards: not null, inShopTab: not null }, offer.Id));
        Assert.All(moneyOffers, offer => Assert.True(offer is { Sku.Length: > 0, FixedRewards: not null, inShopTab: not null }, offer.Id));
        Assert.Single(moneyOffers, offer => offer.IsDefaultPurchase);
    }

    [Fact]
    public void Sales_and_featured_banners_refer_only_to_existing_offers()
    {
        var gemOfferIds = world.Resources.LoadAll<VellVirtualCurrencyShopItem>().Select(offer => offer.Id).ToHashSet();
        var moneyOffers = world.Resources.LoadAll<VellRealCurrencyShopItem>();
        var discountableOfferIds = moneyOffers.Where(offer => offer.DiscountSku.Length > 0).Select(offer => offer.Id).ToHashSet();
        Assert.Subset(gemOfferIds, world.Resources.LoadAll<VellVirtualCurrencySale>().SelectMany(sale => sale.ItemsOnSale).ToHashSet());
        Assert.Subset(discountableOfferIds, world.Resources.LoadAll<VellRealCurrencySale>().SelectMany(sale => sale.ItemsOnSale).ToHashSet());
        var features = world.Resources.LoadAll<VellShopItemFeature>();
        Assert.Subset(gemOfferIds.Concat(moneyOffers.Select(offer => offer.Id)).ToHashSet(), features.Select(feature => feature.FeaturedItemId).ToHashSet());
        Assert.Subset(world.Resources.LoadAll<ShopBannerCustom>().Select(banner => banner.Id).ToHashSet(), features.Select(feature => feature.BannerID).ToHashSet());
    }

    [Fact]
    public void Every_challenge_has_a_unique_ID_a_text_a_requirement_a_count_and_a_reward()
    {
        var groups = world.Resources.LoadAll<TimedChallengeScriptable>();
        Assert.Distinct(groups.Select(group => group.BaseID));
        Assert.Distinct(groups.SelectMany(group => group.individualChallenges).Select(challenge => challenge.BaseID));
        Assert.All(groups, group => Assert.True(group.titleId.Length > 0, $"{group} has no titleId"));
        Assert.All(groups, group => Assert.All(group.individualChallenges, challenge => Assert.True(
            challenge is { LocalizedStringID.Length: > 0, ChallengeRequiments: not null, completionAmountRequired: > 0, FixedReward: not null }, challenge.BaseID)));
    }

    /// <summary>
    /// The server counts the progress. It only learns where a battle was fought and who won it, and doesn't know the daily rivals and the opponents
    /// in the circus.
    /// </summary>
    [Fact]
    public void Every_challenge_asks_for_something_that_the_server_can_count() =>
        Assert.DoesNotContain(world.Resources.LoadAll<ChallengeRequirements>(), static requirements => requirements
            is ChallengeEventRequirement { eventName: not ChallengeEventName.Login }
            or ChallengeBattleRequirements { PointsRequired: > 0 }
            or ChallengeBattleRequirements { RequireSpecificBoutResult: true, BoutFinishResult: not BoutResult.BurstFinish }
            or ChallengeBattleRequirements { RequireSpecificGamemode: true, GameMode: GameMode.HeroMode or GameMode.QuickPlay }
                and ({ RequireSpecificOpponentCharacter: true } or { RequireSpecificOpponentTork: true }));
}
