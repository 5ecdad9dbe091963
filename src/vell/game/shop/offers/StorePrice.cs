using Kestra.Vantrel.IAP;

namespace Vell.Game.Shop;

static class StorePrice
{
    /// <summary>What the store asks for an offer; a higher price without the sale stands before it, struck out.</summary>
    /// <param name="bought">What is sold now instead of the usual product, or that one.</param>
    public static string Format(IPurchasableProduct usual, IPurchasableProduct bought) => bought.LocalizedPrice < usual.LocalizedPrice
        ? FormatReduced(usual.LocalizedPriceAndCurrencyCode, bought.LocalizedPriceAndCurrencyCode) : bought.LocalizedPriceAndCurrencyCode;

    public static string FormatReduced(string before, string now) => $"<color=#888888><s>{before}</s></color> {now}";
}
