using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Shop;

/// <summary>Binds the store's information about all products that the game sells there. It is requested only once. Not used by the game.</summary>
public sealed class GRBPurchaseInstaller : InstallerComponent
{
    [Inject] readonly IPurchaseInformationService purchaseInfoService = null!;
    [Inject] readonly ILocalPurchaseInfoMap purchaseDatabase = null!;

    public override void InstallBindings() => Container.Bind<IPromise<IReadOnlyList<IPurchasableProduct>>>()
        .ToMethod(_ => purchaseInfoService.InfoForSkus(purchaseDatabase.AllAvailableLocalPurchaseInfos.Select(static product => product.Sku))).Single();
}
