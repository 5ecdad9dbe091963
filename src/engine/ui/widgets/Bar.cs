namespace Vell.Engine;

/// <summary>A fill that grows with a value. Its round ends keep their shape: it is never narrower than both together.</summary>
public sealed class Bar : Component
{
    /// <summary>Lies in the place that a full bar takes.</summary>
    [Authored] public Image? Fill;
    [Authored] public bool FromRight;

    /// <summary>From 0, which shows no fill, to 1.</summary>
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
        if (!Fill.IsAlive() || Fill.Rect.Parent is not UIRect place) return;
        Fill.Object.SetActive(Value > 0);
        float full = place.Rect.Width;
        float ends = Fill.Sprite is { } sprite ? (sprite.Border.X + sprite.Border.Z) * Fill.SliceScale : 0;
        var rect = Fill.Rect;
        float side = FromRight ? 1 : 0;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(side, 0), new(side, 1), new(side, .5f));
        (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Zero, new(Math.Min(full, Math.Max(ends, full * Value)), 0));
    }
}
