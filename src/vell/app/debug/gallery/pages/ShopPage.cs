/*
 * Fills a gallery page with a working shop list made of sample goods. Build only reserves the
 * rectangle "Shop"; Opened finds it by that name and passes it to Open, which creates a
 * sub-container and returns the panel's flow together with the SampleShop bound as its controller.
 * Opened then puts tabs and items on the sample and activates the flow afterwards, so the list has
 * its data by then. ScrolledShopPage inherits these steps and differs in its name, its delay and
 * its interaction.
 */
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Shop;

namespace Vell.App.Debug;

/// <summary>The shop's list with items of every look, and the purchase window.</summary>
class ShopPage : GalleryPage
{
    public override string Name => "Shop";
    public override float SecondsAfterInteraction => 1;

    public override void Build(TemplateNode page) => page.Child("Shop").At(0, 206, 1125, 1996);

    public override void Opened(SceneObject page)
    {
        // The shop's windows are screens of their own, which have to be destroyed with the page.
        var windows = page.Scene!.Create("Shop windows");
        page.Add<PageWindow>().Window = windows;
        // The list goes into the page's rectangle, while the sub-container hangs below the windows
        // object, so the two have different parents.
        var (flow, shop) = Open(page.Scene.Container, (UIRect)page.Transform.Find("Shop")!, windows.Transform);
        var (gems, coins) = (shop.CreateTab(priority: 1, "Gems"), shop.CreateTab(priority: 2, "Coins and crystals", "Somebody new is waiting inside."));
        var services = page.Scene.Container;
        shop.Items =
        [
            shop.CreateItem(gems, "80", "kit/icons/currency_premium", "$0.99"), shop.CreateItem(gems, "500", "kit/icons/currency_premium", "$4.99", badge: "-30%"),
            shop.CreateItem(gems, "1200", "kit/icons/currency_premium", "$9.99", isHighlighted: true),
            shop.CreateItem(gems, "Royal Crystal", "kit/icons/crystal_royal", "420", ShopPlacementType.Banner, badge: "-20%", banner: CreateBanner(services, "banner_royal_title", "royal_wide")),
            shop.CreateItem(coins, "Star Crystal", "kit/icons/crystal_star", "200", ShopPlacementType.Standard, badge: "18:30:12 left"),
            shop.CreateItem(coins, "1000", "kit/icons/currency_basic", "20"), shop.CreateItem(coins, "Bright", "kit/icons/crystal_bright", price: null, badge: "1 / DAY"),
        ];
        // Called by the menu when the player opens the shop.
        flow.BeforeActivation(context: default);
        flow.AfterActivation(context: default);
    }

    /// <summary>
    /// Picks the last button in the order of the search, and does nothing if the list has none.
    /// </summary>
    public override void Interact(SceneObject page) => page.GetAllInChildren<ShopPurchasableButton>().LastOrDefault()?.Button.Click();

    /// <summary>Creates the shop's list in a rectangle, with a controller that sells samples.</summary>
    internal static (ShopPanelFlow Flow, SampleShop Shop) Open(Container services, UIRect area, Transform? parent = null)
    {
        var shop = services.CreateSubContainer(container =>
        {
            // Single shares one SampleShop between the class and its interfaces, so the items that
            // Opened sets on the returned object are those the shop's own classes see.
            container.Bind<SampleShop>().AndInterfaces().Single();
            container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            container.Bind<IPanelNavigationController>().To<PanelNavigationControllerBasic>().ToNewComponentOnNewObject().Single();
            container.Install<ShopScreensInstaller>();
        }, parent);
        return (shop.Resolve<ShopPanelFactory>().Create(new(area, PanelPayloadFactory: null)), shop.Resolve<SampleShop>());
    }

    /// <summary>
    /// Describes the banner in code, binds it in a small container of its own and hands out just
    /// the factory that CreateItem takes. The text is a key of the shop category, and the picture
    /// is a name below Resources/kit/banners.
    /// </summary>
    internal static ShopBanner.Factory CreateBanner(Container services, string text, string picture)
    {
        var banner = new ShopBannerCustom { BannerTemplate = new("Resources/Templates/Banners/Wide") };
        banner.TextPlacements.Add(new() { PlacementId = "text", LocalizationPair = new(text, LocalizedTextCategory.shop) });
        banner.ImagePlacements.Add(new("image", new("Resources/kit/banners/" + picture), Color.White));
        return services.CreateSubContainer(banner.BindBannerInfo).Resolve<ShopBannerInfo>().Factory;
    }
}

/// <summary>The shop, scrolled past the upper part of a banner whose badge stays in view.</summary>
sealed class ScrolledShopPage : ShopPage
{
    public override string Name => "Shop scrolled";
    public override float SecondsAfterInteraction => 2;

    public override void Interact(SceneObject page)
    {
        var scroll = page.GetInChildren<ScrollView>()!;
        scroll.StartRoutine(ScrollLater());

        System.Collections.IEnumerator ScrollLater()
        {
            // The wait has to stay shorter than SecondsAfterInteraction: 1.5 of 2 seconds leaves
            // half a second for the scrolled list to settle.
            yield return new WaitRealSeconds(1.5f);
            scroll.VerticalPosition = .35f;
        }
    }
}
