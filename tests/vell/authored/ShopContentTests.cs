/*
 * Checks the authored shop and challenge assets against each other, without opening a shop or
 * running a battle. The tests load the assets of a type from the World's resources and assert
 * rules over the whole list: IDs are distinct, references lead to existing assets, and required
 * fields are filled. xUnit creates a new instance of the class for each test, so each test gets
 * its own World, which Dispose releases afterwards. AssertDistinct is the shared check for
 * duplicate IDs and passes its messages on to ReferenceTests.AssertNone.
 */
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
        AssertDistinct(gemOffers, static offer => offer.Id);
        AssertDistinct(moneyOffers, static offer => offer.Id);
        // An offer can contribute two SKUs, so this also finds a SKU that is the normal one of one
        // offer and the discounted one of another. Empty SKUs are dropped because a discount is
        // optional; a missing normal SKU is reported further down.
        var skus = moneyOffers.SelectMany(offer => new[] { offer.Sku, offer.DiscountSku }).Where(sku => sku.Length > 0).ToList();
        Assert.Distinct(skus);
        // The shop would leave out an offer that the store doesn't sell.
        Assert.Empty(skus.Except(world.Resources.Load<LocalStoreScriptable>(LocalStoreScriptable.Path).Products.Select(product => product.Sku)));
        Assert.All(gemOffers, static offer => Assert.True(offer.Amount > 0, "Amount must be positive"));
        Assert.All(moneyOffers, static offer => Assert.True(offer.Sku.Length > 0, "Sku is missing"));
        // The declared parameter type makes the collection a list of the common base type, so that
        // both kinds of offers go through the same checks.
        Assert.All([.. gemOffers, .. moneyOffers], static (VellShopItem offer) =>
        {
            Assert.True(offer.FixedRewards != null, "FixedRewards is missing");
            Assert.True(offer.inShopTab != null, "inShopTab is missing");
        });
        // Fails for no default purchase as well as for two.
        Assert.Single(moneyOffers, offer => offer.IsDefaultPurchase);
    }

    [Fact]
    public void Sales_and_featured_banners_refer_only_to_existing_offers()
    {
        var gemOfferIds = world.Resources.LoadAll<VellVirtualCurrencyShopItem>().Select(offer => offer.Id).ToHashSet();
        var moneyOffers = world.Resources.LoadAll<VellRealCurrencyShopItem>();
        // A sale for real money needs a second SKU with the lower price, so only offers that have
        // one may appear in such a sale.
        var discountableOfferIds = moneyOffers.Where(offer => offer.DiscountSku.Length > 0).Select(offer => offer.Id).ToHashSet();
        // The first argument is the allowed set. An ID that is on sale but isn't in it fails the
        // test, while offers that are in no sale are fine.
        Assert.Subset(gemOfferIds, world.Resources.LoadAll<VellVirtualCurrencySale>().SelectMany(sale => sale.ItemsOnSale).ToHashSet());
        Assert.Subset(discountableOfferIds, world.Resources.LoadAll<VellRealCurrencySale>().SelectMany(sale => sale.ItemsOnSale).ToHashSet());
        var features = world.Resources.LoadAll<VellShopItemFeature>();
        // A feature may show an offer of either currency, with or without a discount, so the
        // allowed set joins the IDs of both.
        Assert.Subset(gemOfferIds.Concat(moneyOffers.Select(offer => offer.Id)).ToHashSet(), features.Select(feature => feature.FeaturedItemId).ToHashSet());
        Assert.Subset(world.Resources.LoadAll<ShopBannerCustom>().Select(banner => banner.Id).ToHashSet(), features.Select(feature => feature.BannerID).ToHashSet());
    }

    [Fact]
    public void Every_challenge_has_a_unique_ID_a_text_a_requirement_a_count_and_a_reward()
    {
        var groups = world.Resources.LoadAll<TimedChallengeScriptable>();
        AssertDistinct(groups, static group => group.BaseID);
        // The IDs must differ across all groups, not just within one. Pairing each challenge ID
        // with its group makes the message name the groups in which a duplicate occurs.
        AssertDistinct(groups.SelectMany(group => group.individualChallenges.Select(challenge => (group, challenge.BaseID))), static challenge => challenge.BaseID);
        Assert.All(groups, group => Assert.True(group.titleId.Length > 0, "titleId is missing"));
        Assert.All(groups, group => Assert.All(group.individualChallenges, challenge =>
        {
            Assert.True(challenge.LocalizedStringID.Length > 0, "LocalizedStringID is missing");
            Assert.True(challenge.ChallengeRequiments != null, "ChallengeRequiments is missing");
            Assert.True(challenge.completionAmountRequired > 0, "completionAmountRequired must be positive");
            Assert.True(challenge.FixedReward != null, "FixedReward is missing");
        }));
    }

    [Fact]
    public void Every_list_of_challenges_is_in_the_rotation()
    {
        var rotation = world.Resources.Load<AllChallengesScriptable>("ScriptableObjects/Challenges/RotatingChallenges");
        // The rotation stores paths that begin with "Resources/", while loading and AssetPath work
        // without it. "Resources/A/B" becomes "A/B", so that both checks below can use the same
        // strings.
        string[] paths = [.. new[] { rotation.DailyChallengeList, rotation.WeeklyChallengeList, rotation.MonthlyChallengeList }.SelectMany(static lists => lists)
            .Select(static list => list.AbsoluteAssetPath["Resources/".Length..])];
        // Together the two checks make the rotation and the existing lists match: first each path
        // in the rotation must load as a list, then each list must be named in the rotation.
        Assert.All(paths, path => Assert.True(world.Resources.TryLoad<TimedChallengeListScriptable>(path) != null, "RotatingChallenges.json must only name lists of challenges"));
        Assert.All(world.Resources.LoadAll<TimedChallengeListScriptable>(), list => Assert.True(paths.Contains(list.AssetPath), "must be in RotatingChallenges.json"));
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

    /// <summary>
    /// Groups the assets by ID, case-sensitively, and makes one message for each ID that occurs
    /// more than once. Assets A and B with the ID 'x' give "A and B have the same ID: 'x'".
    /// </summary>
    static void AssertDistinct<T>(IEnumerable<T> assets, Func<T, string> getId) => ReferenceTests.AssertNone(
        assets.GroupBy(getId).Where(static same => same.Count() > 1).Select(static same => $"{string.Join(" and ", same)} have the same ID: '{same.Key}'"));
}
