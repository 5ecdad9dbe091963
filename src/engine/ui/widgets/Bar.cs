namespace Vell.Engine;

/// <summary>A progress bar with round ends.</summary>
public sealed class Bar : Component
{
    /// <summary>
    /// The minimum width of the fill, as a fraction of both round ends together. A narrower fill would look like an empty bar where its end lies on a
    /// frame of the same colour, as in health bars.
    /// </summary>
    const float MinWidth = .75f;

    /// <summary>Must be the child of a rectangle as large as a full bar.</summary>
    [Authored] public Image? Fill;
    [Authored] public bool FromRight;

    /// <summary>Between 0, which hides the fill, and 1.</summary>
    [Authored]
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(float.IsNaN(value) ? 0 : value, 0, 1);
            if (field == value) return;
            field = value;
            if (IsActiveAndEnabled) Show();
        }
    } = 1;

    protected override void Activated() => Show();
    protected override void RectChanged() => Show();

    void Show()
    {
        if (!Fill.IsAlive() || Fill.Rect.Parent is not UIRect parent) return;
        Fill.Object.SetActive(Value > 0);
        float fullWidth = parent.Rect.Width;
        float endsWidth = Fill.Sprite is { } sprite ? (sprite.Border.X + sprite.Border.Z) * Fill.SliceScale : 0;
        var rect = Fill.Rect;
        float side = FromRight ? 1 : 0;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(side, 0), new(side, 1), new(side, .5f));
        (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Zero, new(Math.Min(fullWidth, Math.Max(endsWidth * MinWidth, fullWidth * Value)), 0));
    }
}
