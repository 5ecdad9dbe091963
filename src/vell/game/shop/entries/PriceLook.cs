using R3;

namespace Vell.Game.Shop;

/// <summary>Colours an entry by the kind of payment. The entry's extras name the currency, unless it costs real money.</summary>
public sealed class PriceLook : Component
{
    [Authored] public ShopPurchasableButton Entry = null!;
    [Authored] public Image PriceFrame = null!;
    [Authored] public Image? CardFrame;

    /// <summary>The sprites for real money: first the price's frame, then the card's. Those for the game's currencies have the same order.</summary>
    [Authored] public Sprite[] Money = [];
    [Authored] public Sprite[] Currency = [];

    IDisposable? configSubscription;

    protected override void Activated() => configSubscription = Entry.CurrentConfig.Subscribe(Show);
    protected override void Deactivated() => configSubscription?.Dispose();

    void Show(ShopPurchasableButton.Config? config)
    {
        var sprites = config?.Extras?.TryResolve<CurrencyType>(out _, optional: true) == true ? Currency : Money;
        PriceFrame.Sprite = sprites[0];
        if (CardFrame != null) CardFrame.Sprite = sprites[1];
    }
}
