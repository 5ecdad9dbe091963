namespace Vell.Game.Shop;

/// <summary>Creates the shop's list on the screen that opens in front of others, and highlights the offer or tab for which it was opened.</summary>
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
