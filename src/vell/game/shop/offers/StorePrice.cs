using Kestra.Vantrel.IAP;

namespace Vell.Game.Shop;

static class StorePrice
{
    /// <summary>Formats the price of an offer. If the usual price is higher, it comes first and is struck through.</summary>
    /// <param name="current">The product that is sold now: the discounted one during a sale, otherwise the usual one.</param>
    public static string Format(IPurchasableProduct regular, IPurchasableProduct current) => current.LocalizedPrice < regular.LocalizedPrice
        ? FormatReduced(regular.LocalizedPriceAndCurrencyCode, current.LocalizedPriceAndCurrencyCode) : current.LocalizedPriceAndCurrencyCode;

    public static string FormatReduced(string oldPrice, string newPrice) => $"<color=#888888><s>{oldPrice}</s></color> {newPrice}";
}
