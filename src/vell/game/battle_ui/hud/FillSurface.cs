namespace Vell.Game.BattleUi;

/// <summary>The line on the surface of an image that fills from below. Hidden while the image is empty or full.</summary>
[CallbackOrder(Late = 100)]
public sealed class FillSurface : Component
{
    [Authored] public Image Fill = null!;

    const float Sunk = 3;

    float shown = float.NaN;

    protected override void LateFrame()
    {
        float amount = Fill.FillAmount;
        if (amount == shown) return;
        shown = amount;
        Get<Graphic>()!.Enabled = amount is > 0 and < 1;
        var rect = Object.GetOrCreateRect();
        float fraction = Fill.FillRange.X + (Fill.FillRange.Y - Fill.FillRange.X) * amount;
        rect.AnchoredPosition = new(rect.AnchoredPosition.X, Fill.Rect.Rect.Height * fraction - Sunk);
    }
}
