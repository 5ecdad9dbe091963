using R3;

namespace Vell.Game.Shop;

/// <summary>Lets an entry tell at a glance what it is paid with: its extras name the currency, unless that is money.</summary>
public sealed class PriceLook : Component
{
    [Authored] public ShopPurchasableButton Entry = null!;
    [Authored] public Image PriceFrame = null!;
    [Authored] public Image? CardFrame;
    [Authored] public Sprite[] Money = [];
    [Authored] public Sprite[] Currency = [];

    IDisposable? following;

    protected override void Activated() => following = Entry.CurrentConfig.Subscribe(Show);
    protected override void Deactivated() => following?.Dispose();

    void Show(ShopPurchasableButton.Config? config)
    {
        var look = config?.Extras?.TryResolve<CurrencyType>(out _, optional: true) == true ? Currency : Money;
        PriceFrame.Sprite = look[0];
        if (CardFrame != null) CardFrame.Sprite = look[1];
    }
}
