namespace Vell.Game.Shop;

/// <summary>Lets an entry tell at a glance what it is paid with: prices in the game's currencies begin with their sign.</summary>
public sealed class PriceLook : Component
{
    [Authored] public Label Price = null!;
    [Authored] public Image PriceFrame = null!;
    [Authored] public Image? CardFrame;
    [Authored] public Sprite[] Money = [];
    [Authored] public Sprite[] Currency = [];

    string? shown;

    protected override void LateFrame()
    {
        if (ReferenceEquals(shown, Price.Text)) return;
        shown = Price.Text;
        var look = shown.StartsWith("<style=", StringComparison.Ordinal) ? Currency : Money;
        PriceFrame.Sprite = look[0];
        if (CardFrame != null) CardFrame.Sprite = look[1];
    }
}
