/*
 * Builds a banner from a fixed reward and shows it in the two places where the shop uses banners:
 * an entry of the list and the purchase window. The constructor opens the shop in a test scene and
 * gets the banner's factory, which both tests pass on to the shop. They then search the created
 * objects for the reward's picture and for labels with the offer's name.
 */
using Kestra.Vantrel;
using R3;
using Vell.App.Debug;
using Vell.Framework.Presentation;
using Vell.Game.Shop;
using Vell.Tests.Menu;

namespace Vell.Tests.Shop;

/// <summary>Tests the banner that is generated for an offer without one of its own.</summary>
public sealed class GeneratedBannerTests : IDisposable
{
    const string Name = "A bag of coins";

    readonly TestServiceScene scene = new();
    readonly UIRect shopArea;
    readonly SampleShop shop;
    readonly ShopBanner.Factory banner;

    public GeneratedBannerTests()
    {
        shopArea = (UIRect)scene.Scene.Create("Screen").CreateChild("Place", isRect: true).Transform;
        (_, shop) = ShopPage.Open(scene.Services, shopArea);
        var resources = scene.Test.World.Resources;
        var generatedBanner = new ShopBannerGenerated("offer", Name, resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/ShopCoinsBag"), resources);
        // The banner binds its information in a container of its own, so the services of the scene
        // stay as they are.
        banner = scene.Services.CreateSubContainer(generatedBanner.BindBannerInfo).Resolve<ShopBannerInfo>().Factory;
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void A_generated_banner_in_the_shop_list_shows_a_picture_and_leaves_the_name_to_the_entry()
    {
        var item = shop.CreateItem(shop.CreateTab(priority: 1, "Tab"), Name, "kit/icons/gift", price: "5", ShopPlacementType.Banner, banner: banner);
        var entry = item.PlacementInfo.ButtonFactory.Create(
            new() { UnderTransform = shopArea, BannerFactory = banner, TitleAndDescription = item.PurchaseInfo.ButtonTitleAndDescription });
        // The component shows the picture of a reward.
        Assert.NotNull(entry.GetInChildren<FillableSlotAvatarTemplate>());
        // The entry writes the name itself. If the banner did so as well, there would be two
        // labels.
        Assert.Single(entry.Object.GetAllInChildren<Label>(), static label => label.Text == Name);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void In_the_purchase_window_a_generated_banner_shows_the_offer_only_without_a_preview(bool hasPreview)
    {
        // This picture is used only in the case with a preview.
        var picture = scene.Services.Resolve<SpriteContentFactory>().Create(new(new WeakAssetReference("Resources/kit/icons/gift"), Scale: 1, Offset: default));
        shop.ItemClicked(new(PanelContext: null!, new BasicActionResponse<ShopPurchaseModal.Config>(new()
        {
            BannerFactory = banner,
            PreviewHighlightInformation = hasPreview ? new(picture, new(Observable.Return(Name), LocalizedDescription: null)) : null,
            CostText = Observable.Return("5"),
            CheckCanMakePurchase = static () => true,
        })));
        // Gives the window time to open and lay out the banner before it is measured.
        scene.Test.RunSeconds(1);
        // The banner's own picture is more than half as high as the area. Unscaled, it is 1 unit high, so its scale is its height. A preview takes its place.
        var area = shop.Window!.bannerArea;
        // With a preview there is no reward picture, so the left side is null. A comparison with
        // null is false, which is the expected value then.
        Assert.Equal(!hasPreview, area.GetInChildren<FillableSlotAvatarTemplate>()?.AutomaticScaleHandle.LocalScale.X > area.Rect.Height / 2);
        // The preview has the same name, but no label in the banner's area may show it.
        Assert.Equal(!hasPreview, area.Object.GetAllInChildren<Label>().Exists(static label => label.Text == Name));
    }
}
