namespace Vell.Engine;

/// <summary>A value that is set by moving a knob, or by touching the place where it should go.</summary>
public sealed class Slider : Selectable, IPotentialDragHandler, IDragHandler
{
    [Authored] public Bar? Bar;

    /// <summary>Moves between the ends of its parent.</summary>
    [Authored] public UIRect? Knob;
    [Authored] public float Min;
    [Authored] public float Max = 1;
    [Authored] public bool WholeNumbers;

    /// <summary>Tells of every change, by finger or by code.</summary>
    public event Action<float>? OnChanged;

    [Authored]
    public float Value
    {
        get;
        set
        {
            // While it is being built, its limits may still change.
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
        if (!IsInteractable || Track is not { } track || track.LocalPoint(pointer) is not { } point) return;
        var rect = track.Rect;
        Value = Min + (Max - Min) * Math.Clamp((point.X - rect.X) / Math.Max(rect.Width, 1e-3f), 0, 1);
    }

    float Limit(float value) => Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Math.Min(Min, Max), Math.Max(Min, Max));

    UIRect? Track => (Knob.IsAlive() ? Knob.Parent : Transform) as UIRect;

    void ShowValue()
    {
        float part = Max == Min ? 0 : (Value - Min) / (Max - Min);
        if (Bar.IsAlive()) Bar.Value = part;
        if (!Knob.IsAlive()) return;
        (Knob.AnchorMin, Knob.AnchorMax) = (new(part, .5f), new(part, .5f));
        Knob.AnchoredPosition = Vector2.Zero;
    }
}
