/*
 * Asks the store for the offer's regular and discount products and writes their price once the
 * answer arrives. Activated clears the label and sends the request, and Show runs as its callback.
 */
using Kestra.Vantrel.IAP;
using Vell.Game.Shop;

namespace Vell.Game.LiveEvents;

/// <summary>Writes the store's price of the offer that the banner advertises, if there is one.</summary>
public sealed class LiveOpsBannerRealCurrencyPrice : Component
{
    [Authored] public Label Text = null!;
    [Authored] public SceneObject TextComp = null!;

    [InjectOptional] readonly VellRealCurrencyShopItem? offer;
    [Inject] readonly Lazy<VellPurchaseDatabase> catalogue = null!;
    [Inject] readonly Lazy<IPurchaseInformationService> store = null!;

    protected override void Activated()
    {
        Text.Text = "";
        TextComp.SetActive(offer != null);
        if (offer == null) return;
        // Only SKUs that are also in the local catalogue are requested.
        var skus = catalogue.Value.AllAvailableLocalPurchaseInfos.Select(static product => product.Sku).Where(sku => sku == offer.Sku || sku == offer.DiscountSku);
        store.Value.InfoForSkus(skus).Done(Show);
    }

    void Show(IReadOnlyList<IPurchasableProduct> products)
    {
        // The component may be gone by the time the store answers. Without the regular product the
        // label stays empty.
        if (!this.IsAlive() || products.FirstOrDefault(product => product.Sku == offer!.Sku) is not { } regularProduct) return;
        bool isOnSale = catalogue.Value.GetRealCurrencyPurchaseInfoForSku(offer!.Sku)?.PurchaseInformation.IsDiscounted == true;
        var discountedProduct = isOnSale ? products.FirstOrDefault(product => product.Sku == offer.DiscountSku) : null;
        // Outside a sale, or if the discounted product is missing from the answer, the regular
        // product is passed twice.
        Text.Text = StorePrice.Format(regularProduct, discountedProduct ?? regularProduct);
    }
}
