using Kestra.Vantrel.IAP;
using Vell.Game.Online;

namespace Vell.Game.Shop;

/// <summary>The payment window of the game's own store. It offers every possible outcome of a payment.</summary>
public sealed class StoreSheet : OnlineModal
{
    internal const string Template = "Prefabs/UI/StoreSheet";

    [Authored] public Label productText = null!, priceText = null!;

    Action<PaymentChoice>? onAnswer;

    public void Buy() => Answer(PaymentChoice.Buy);
    public void PayNowDeliverLater() => Answer(PaymentChoice.PayNowDeliverLater);
    public void Fail() => Answer(PaymentChoice.Fail);
    public void Cancel() => Answer(PaymentChoice.Cancel);

    protected override void Dismiss() => Cancel();

    void Answer(PaymentChoice answer)
    {
        var callback = onAnswer;
        onAnswer = null;
        callback?.Invoke(answer);
        CloseModal();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public StoreSheet Create(IPurchasableProduct product, Action<PaymentChoice> onAnswer)
        {
            var sheet = instantiator.Copy<StoreSheet>(Template);
            (sheet.productText.Text, sheet.priceText.Text) = (product.LocalizedTitle, product.LocalizedPriceAndCurrencyCode);
            sheet.onAnswer = onAnswer;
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
