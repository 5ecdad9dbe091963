namespace Vell.Game.Shop;

/// <summary>Puts the shop's list into the screen that opens in front of others, with what it was opened for in view.</summary>
public sealed class ShopPanelDiveInstaller : InstallerComponent
{
    [Authored] public UIRect ShopPanelParent = null!;

    [Inject] readonly ShopPanelDive.Config config = null!;
    [Inject] readonly ShopInformationService shopController = null!;
    [Inject] readonly ShopPanelFactory panelFlowFactory = null!;

    public override void InstallBindings()
    {
        Container.Bind<ShopPanelDive>().ToInstance(Object.GetInChildren<ShopPanelDive>(includeInactive: true)!);
        Container.Bind<ShopPanelFlow>().ToMethod(injection =>
        {
            if (config.EntranceConfiguration is { } entrance) shopController.HighlightPurchase(entrance);
            return panelFlowFactory.Create(new(ShopPanelParent, injection.Container.Resolve<ShopPanelDive>()));
        }).Single().Eager();
    }
}
