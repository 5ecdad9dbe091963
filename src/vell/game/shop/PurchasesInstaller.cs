namespace Vell.Game.Shop;

/// <summary>What the shop sells, and how it is paid for and delivered.</summary>
public sealed class PurchasesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VellPurchaseDatabase>().AndInterfaces().Single();
        Container.Signals.Declare<VirtualPurchaseCompleteSignal>();
    }
}
