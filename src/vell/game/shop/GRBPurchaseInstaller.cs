using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Shop;

/// <summary>What the store says of everything that the game sells there, asked for once.</summary>
public sealed class GRBPurchaseInstaller : InstallerComponent
{
    [Inject] readonly IPurchaseInformationService purchaseInfoService = null!;
    [Inject] readonly ILocalPurchaseInfoMap purchaseDatabase = null!;

    public override void InstallBindings() => Container.Bind<IPromise<IReadOnlyList<IPurchasableProduct>>>()
        .ToMethod(_ => purchaseInfoService.InfoForSkus(purchaseDatabase.AllAvailableLocalPurchaseInfos.Select(static product => product.Sku))).Single();
}
