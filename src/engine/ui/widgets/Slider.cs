namespace Vell.Engine;

/// <summary>A value that the player sets by dragging a knob, or by touching the place where it should go.</summary>
public sealed class Slider : Selectable, IPotentialDragHandler, IDragHandler
{
    [Authored] public Bar? Bar;

    /// <summary>The knob, which moves between the left and the right end of its parent.</summary>
    [Authored] public UIRect? Knob;
    [Authored] public float Min;
    [Authored] public float Max = 1;
    [Authored] public bool WholeNumbers;

    /// <summary>Raised on every change, whether by the player or by code.</summary>
    public event Action<float>? OnChanged;

    [Authored]
    public float Value
    {
        get;
        set
        {
            // Not limited before the activation, because the limits may still change.
            if (IsActiveAndEnabled) value = Limit(value);
            if (field == value) return;
            field = value;
            if (!IsActiveAndEnabled) return;
            ShowValue();
            OnChanged?.Invoke(value);
        }
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        Follow(pointer);
    }

    public void DragIsPossible(PointerEvent pointer) => pointer.UsesDragThreshold = false;
    public void Dragged(PointerEvent pointer) => Follow(pointer);

    protected override void Activated()
    {
        base.Activated();
        Value = Limit(Value);
        ShowValue();
    }

    void Follow(PointerEvent pointer)
    {
        if (!IsUsable || Track is not { } track || track.LocalPoint(pointer) is not { } point) return;
        var rect = track.Rect;
        Value = Min + (Max - Min) * Math.Clamp((point.X - rect.X) / Math.Max(rect.Width, 1e-3f), 0, 1);
    }

    float Limit(float value) => Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Math.Min(Min, Max), Math.Max(Min, Max));

    UIRect? Track => (Knob.IsAlive() ? Knob.Parent : Transform) as UIRect;

    void ShowValue()
    {
        float fraction = Max == Min ? 0 : (Value - Min) / (Max - Min);
        if (Bar.IsAlive()) Bar.Value = fraction;
        if (!Knob.IsAlive()) return;
        (Knob.AnchorMin, Knob.AnchorMax) = (new(fraction, .5f), new(fraction, .5f));
        Knob.AnchoredPosition = Vector2.Zero;
    }
}
