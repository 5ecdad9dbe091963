using Kestra.Vantrel.IAP;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Shop;

/// <summary>Binds what the shop sells, and how it is paid for and delivered.</summary>
public sealed class PurchasesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VellPurchaseDatabase>().AndInterfaces().Single();
        Container.Bind<VellPurchaseCompensator>().AndInterfaces().Single();
        Container.Bind<StoreSheet.Factory>().Single();
        Container.Bind<IStoreModule>().To<LocalStore>().Single();
        Container.Bind<ISessionRequestMethod>()
            .ToMethod(static injection => injection.Container.Resolve<SessionRequestMethods>().ForOperation(
                injection.Container.Resolve<VellOnlineEndpoint>().APIGatewayResources.StoreOrdersURL, RequestFailBehaviour.Ignore))
            .Single().WhenInjectedInto<LocalStore>();
        // Created immediately, because it delivers what was paid for in an earlier run.
        Container.Bind<StorePurchaseService>().AndInterfaces().ToNewComponentOnNewObject().Single().Eager();
        Container.Signals.Declare<VirtualPurchaseCompleteSignal>();
    }
}
