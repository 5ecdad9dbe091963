/*
 * Assembles the menu from the installers of its screens, its collection and its shop, then binds
 * the navigation that connects them. PanelNavigationController is the centre: it is created at
 * once, and the navigation overlay is taken from it.
 */
using Vell.Game.Analytics;
using Vell.Game.Menu;
using Vell.Game.Shop;

namespace Vell.App;

/// <summary>Binds everything that the menu needs: its tabs, and the screens, windows and rewards that open in front of them.</summary>
public sealed class VellMenuInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        VellAnalyticsContextInstaller.Install(Container, VellAnalyticsContexts.Menu.ContextName);
        Container.Install<ScreenInstaller>();
        Container.Install<CollectionInstaller>();
        Container.Install<SequencePanelInstaller>();
        Container.Install<CollectionScreensInstaller>();
        Container.Install<MenuScreensInstaller>();
        Container.Install<GlobalShopBannersInstaller>();
        Container.Install<ShopScreensInstaller>();
        Container.Bind<ShopInformationService>().AndInterfaces().ToNewComponentOnNewObject().Single();
        // Created with the menu, without waiting for a screen to ask for it.
        Container.Bind<LatePurchases>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<GiftInboxPanel.Factory>().Single();
        Container.Install<HudInstaller>();
        Container.Bind<NavOverlay.Factory>().Single();
        // Returns the controller's own overlay instead of creating another. The getter runs only
        // when the overlay is asked for, so the controller may be bound on the next line.
        Container.Bind<NavOverlay>().ToGetter<PanelNavigationController>(static menu => menu.NavOverlay).Single();
        Container.Bind<PanelNavigationController>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IPanelNavigationController>().ToAlias<PanelNavigationController>();
    }
}
