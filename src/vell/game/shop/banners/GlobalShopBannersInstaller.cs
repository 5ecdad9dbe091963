/*
 * Turns catalogue entries and available gifts into ShopBannerInfo bindings, which
 * ShopBannersDatabase then takes as one list and indexes by id. Authored banners bind themselves,
 * while Generate wraps the others in a ShopBannerGenerated. Both ways end in Bind.
 */
namespace Vell.Game.Shop;

/// <summary>Binds the banners that come with live content and the game, and generates one for each offer and gift.</summary>
public sealed class GlobalShopBannersInstaller(
    VellPurchaseDatabase catalogue, RewardDescriptionService rewardDescriptions, VellGiftInbox giftInbox, World world) : Installer
{
    public override void InstallBindings()
    {
        foreach (var banner in catalogue.GetShopBanners()) Bind(banner.ExpiryTime, banner.Banner.BindBannerInfo);
        var offers = catalogue.CompleteShopItemCollection;
        foreach (var offer in offers.RealCurrencyInfos.Concat<PurchaseInfo>(offers.VirtualCurrencyInfos))
            Generate(offer.PlacementInformation.Id, offer.PurchaseInformation.ButtonTitle, offer.FixedRewards, offer.PurchaseInformation.ExpiryTime);
        foreach (var gift in giftInbox.GetAvailableGiftBoxes())
            Generate(gift.GiftID, rewardDescriptions.CreateTitleFromRewards(titleOverride: null, gift.FixedRewards), gift.FixedRewards, expiry: null);
        Container.Bind<ShopBannersDatabase>().Single();
    }

    /// <summary>
    /// Rewards that aren't a FixedRewardsScriptable become null in ShopBannerGenerated, so the
    /// banner gets none to visualize.
    /// </summary>
    void Generate(string id, string title, IFixedRewards? rewards, ExpiryTime? expiry) =>
        Bind(expiry, new ShopBannerGenerated(id, title, rewards, world.Resources).BindBannerInfo);

    /// <summary>
    /// Banners bind their contents by the same types, such as AnnouncementImagePlacement, so each
    /// needs its own subcontainer to keep them apart.
    /// </summary>
    void Bind(ExpiryTime? expiry, Action<Container> bindBannerInfo) => Container.Bind<ShopBannerInfo>().ToSubContainer(subContainer =>
    {
        if (expiry != null) subContainer.Bind<ExpiryTime>().ToInstance(expiry);
        bindBannerInfo(subContainer);
    });
}
