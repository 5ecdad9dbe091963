using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Shop;

namespace Vell.App.Debug;

/// <summary>The shop's list with entries of every look, and the purchase window.</summary>
class ShopPage : GalleryPage
{
    public override string Name => "Shop";
    public override float PokeTime => 1;

    public override void Build(TemplateNode page) => page.Child("Shop").At(0, 206, 1125, 1996);

    public override void Opened(SceneObject page)
    {
        // Its windows are screens of their own.
        var windows = page.Scene!.Create("Shop windows");
        page.Add<PageWindow>().Window = windows;
        var (flow, shop) = Open(page.Scene.Container, (UIRect)page.Transform.Find("Shop")!, windows.Transform);
        var (gems, coins) = (shop.Tab(1, "Gems"), shop.Tab(2, "Coins and crystals", "Somebody new is waiting inside."));
        var services = page.Scene.Container;
        shop.Items =
        [
            shop.Item(gems, "80", "kit/icons/currency_premium", "$0.99"), shop.Item(gems, "500", "kit/icons/currency_premium", "$4.99", badge: "-30%"),
            shop.Item(gems, "1200", "kit/icons/currency_premium", "$9.99", isHighlighted: true),
            shop.Item(gems, "Royal Crystal", "kit/icons/crystal_royal", "420", ShopPlacementType.Banner, badge: "-20%", picture: Banner(services, "banner_royal_title", "royal_wide")),
            shop.Item(coins, "Star Crystal", "kit/icons/crystal_star", "200", ShopPlacementType.Standard, badge: "18:30:12 left"),
            shop.Item(coins, "1000", "kit/icons/currency_basic", "20"), shop.Item(coins, "Bright", "kit/icons/crystal_bright", null, badge: "1 / DAY"),
        ];
        flow.BeforeActivation(default);
        flow.AfterActivation(default);
    }

    public override void Poke(SceneObject page) => page.GetAllInChildren<ShopPurchasableButton>().LastOrDefault()?.Button.Click();

    /// <summary>The shop's list in a rectangle, over a controller that sells samples.</summary>
    internal static (ShopPanelFlow Flow, SampleShop Shop) Open(Container services, UIRect place, Transform? home = null)
    {
        var shop = services.CreateSubContainer(own =>
        {
            own.Bind<SampleShop>().AndInterfaces().Single();
            own.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            own.Bind<IPanelNavigationController>().To<PanelNavigationControllerBasic>().ToNewComponentOnNewObject().Single();
            own.Install<ShopScreensInstaller>();
        }, home);
        return (shop.Resolve<ShopPanelFactory>().Create(new(place, null)), shop.Resolve<SampleShop>());
    }

    internal static ShopBanner.Factory Banner(Container services, string text, string picture)
    {
        var banner = new ShopBannerCustom { BannerTemplate = new("Resources/Templates/Banners/Wide") };
        banner.TextPlacements.Add(new() { PlacementId = "text", LocalizationPair = new(text, LocalizedTextCategory.shop) });
        banner.ImagePlacements.Add(new("image", new("Resources/kit/banners/" + picture), Color.White));
        return services.CreateSubContainer(banner.BindBannerInfo).Resolve<ShopBannerInfo>().Factory;
    }
}

/// <summary>The same, scrolled past the upper part of a banner: its badge stays in view.</summary>
sealed class ScrolledShopPage : ShopPage
{
    public override string Name => "Shop scrolled";
    public override float PokeTime => 2;

    public override void Poke(SceneObject page)
    {
        var scroll = page.GetInChildren<ScrollView>()!;
        scroll.StartRoutine(Scroll());

        System.Collections.IEnumerator Scroll()
        {
            yield return new WaitRealSeconds(1.5f);
            scroll.VerticalPosition = .35f;
        }
    }
}
