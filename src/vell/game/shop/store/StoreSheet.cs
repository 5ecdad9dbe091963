using Kestra.Vantrel.IAP;
using Vell.Game.Online;

namespace Vell.Game.Shop;

/// <summary>The payment window of the game's own store. It offers every possible outcome of a payment.</summary>
public sealed class StoreSheet : OnlineModal
{
    internal const string Template = "Prefabs/UI/StoreSheet";

    [Authored] public Label productText = null!, priceText = null!;

    Action<PaymentChoice>? onChoice;

    public void Buy() => Choose(PaymentChoice.Buy);
    public void PayNowDeliverLater() => Choose(PaymentChoice.PayNowDeliverLater);
    public void Fail() => Choose(PaymentChoice.Fail);
    public void Cancel() => Choose(PaymentChoice.Cancel);

    protected override void Dismiss() => Cancel();

    void Choose(PaymentChoice choice)
    {
        var callback = onChoice;
        onChoice = null;
        callback?.Invoke(choice);
        CloseModal();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public StoreSheet Create(IPurchasableProduct product, Action<PaymentChoice> onChoice)
        {
            var sheet = instantiator.Copy<StoreSheet>(Template);
            (sheet.productText.Text, sheet.priceText.Text) = (product.LocalizedTitle, product.LocalizedPriceAndCurrencyCode);
            sheet.onChoice = onChoice;
            sheet.OpenModal();
            return sheet;
        }
    }
}

public enum PaymentChoice
{
    Buy,

    /// <summary>The product is paid for now and delivered at the next start.</summary>
    PayNowDeliverLater,

    /// <summary>The payment is declined.</summary>
    Fail,
    Cancel,
}
