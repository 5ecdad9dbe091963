namespace Vell.Game.BattleUi;

/// <summary>The line on the surface of an image that fills from below. Hidden while the image is empty or full.</summary>
[CallbackOrder(Late = 100)]
public sealed class FillSurface : Component
{
    [Authored] public Image Fill = null!;

    /// <summary>How far the line lies below the upper edge of the fill.</summary>
    const float DistanceBelowEdge = 3;

    float shownAmount = float.NaN;

    protected override void LateFrame()
    {
        float amount = Fill.FillAmount;
        if (amount == shownAmount) return;
        shownAmount = amount;
        Get<Graphic>()!.Enabled = amount is > 0 and < 1;
        var rect = Object.GetOrCreateRect();
        float fraction = Fill.FillRange.X + (Fill.FillRange.Y - Fill.FillRange.X) * amount;
        rect.AnchoredPosition = new(rect.AnchoredPosition.X, Fill.Rect.Rect.Height * fraction - DistanceBelowEdge);
    }
}
