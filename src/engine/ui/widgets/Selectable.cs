namespace Vell.Engine;

public enum SelectableState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>
/// Base class of widgets that the player can tap. It shows its state with different sprites, moves under the finger, and shakes when it is
/// tapped while disabled.
/// </summary>
public abstract class Selectable : Component, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler,
    IPointerClickHandler, ISelectHandler, IDeselectHandler
{
    /// <summary>The tint for the content of a disabled widget, so that texts are as faint as the sprite.</summary>
    static readonly Color disabledContentTint = new(.72f, .68f, .88f);

    TouchMotion? motion;
    bool isInside, isSelected, isLowered;

    /// <summary>The pointer that presses the widget; null if there is none.</summary>
    int? finger;
    PointerEvent? lastTapPointer;

    /// <summary>The image that changes with the state. Its own sprite is the normal one.</summary>
    [Authored] public Image? Image;
    [Authored] public Sprite? HighlightedSprite;
    [Authored] public Sprite? PressedSprite;
    [Authored] public Sprite? SelectedSprite;

    /// <summary>If null, everything is tinted with <see cref="DisabledTint"/> instead.</summary>
    [Authored] public Sprite? DisabledSprite;
    [Authored] public Color DisabledTint = new(.45f, .45f, .45f);

    /// <summary>What lies on the image. It moves down while the pressed sprite is shown.</summary>
    [Authored] public UIRect? Content;
    [Authored] public float ContentDrop = 10;

    /// <summary>Whether the widget moves under the finger.</summary>
    [Authored] public bool Moves = true;

    /// <summary>Whether the widget itself is enabled.</summary>
    [Authored]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!IsActiveAndEnabled) return;
            var previousState = State;
            UpdateState();
            // Below a disabled group the state is the same as before, but the look still has to change.
            if (State == previousState) ShowState(State);
        }
    } = true;

    /// <summary>Whether the widget can be used now: it and all groups above have to be enabled.</summary>
    public bool IsUsable
    {
        get
        {
            if (!Interactable) return false;
            for (Transform? ancestor = Transform; ancestor != null; ancestor = ancestor.Parent)
            {
                if (ancestor.Object.Group is not { } group) continue;
                if (!group.Interactable) return false;
                if (group.IgnoresParents) return true;
            }
            return true;
        }
    }

    public SelectableState State { get; private set; }

    public event Action<SelectableState>? OnStateChanged;

    /// <summary>
    /// Raised when the widget has been tapped, before anything else happens. Passes false if it is disabled itself; not raised if only a
    /// group above is.
    /// </summary>
    public event Action<bool>? OnTapped;

    /// <summary>
    /// Ignores the second half of a double tap. Call this when a tap has turned the widget into something else, which the player doesn't
    /// mean to tap.
    /// </summary>
    public void IgnoreSecondTap()
    {
        if (lastTapPointer?.LastTap is { } tap && tap.Target == Object) lastTapPointer.LastTap = tap with { Target = null };
    }

    public virtual void PointerDown(PointerEvent pointer)
    {
        finger ??= pointer.PointerId;
        // Two fingers at once count as one tap.
        if (finger != pointer.PointerId) pointer.IsEligibleForClick = false;
        UpdateState();
    }

    public virtual void PointerUp(PointerEvent pointer)
    {
        if (finger == pointer.PointerId) finger = null;
        UpdateState();
    }

    public void PointerEntered(PointerEvent pointer)
    {
        isInside = true;
        UpdateState();
    }

    public void PointerExited(PointerEvent pointer)
    {
        isInside = false;
        UpdateState();
    }

    public void PointerClicked(PointerEvent pointer)
    {
        lastTapPointer = pointer;
        bool isUsable = IsUsable;
        if (!isUsable && Interactable) return;
        OnTapped?.Invoke(isUsable);
        if (isUsable) Tapped(pointer);
        else motion?.Shake();
    }

    public void Selected(UIEvent data)
    {
        isSelected = true;
        UpdateState();
        SelectionChanged(true);
    }

    public void Deselected(UIEvent data)
    {
        isSelected = false;
        UpdateState();
        SelectionChanged(false);
    }

    /// <summary>Called when the widget has been tapped while it can be used.</summary>
    protected virtual void Tapped(PointerEvent pointer) { }

    /// <summary>Called when the widget gets or loses the keyboard's input.</summary>
    protected virtual void SelectionChanged(bool isSelected) { }

    /// <summary>Called when the state changes, and once on each activation, before the listeners are notified.</summary>
    protected virtual void ShowState(SelectableState state)
    {
        bool isPressed = state == SelectableState.Pressed;
        // Ignores the groups above: one that is disabled for a moment, while a panel moves, must not make its buttons flicker.
        bool isDisabled = !Interactable;
        if (Image.IsAlive())
            Image.OverrideSprite = isDisabled ? DisabledSprite : state switch
            {
                SelectableState.Highlighted => HighlightedSprite,
                SelectableState.Pressed => PressedSprite,
                SelectableState.Selected => SelectedSprite,
                _ => null,
            };
        Object.Tint = isDisabled && DisabledSprite == null ? DisabledTint : null;
        if (Content.IsAlive()) Content.Object.Tint = isDisabled && DisabledSprite != null ? disabledContentTint : null;
        LowerContent(isPressed && PressedSprite != null);
        if (!Moves) return;
        if (isPressed) motion?.Press();
        else motion?.Release();
    }

    protected override void Activated()
    {
        motion ??= new(Transform);
        State = CurrentState;
        ShowState(State);
    }

    protected override void Deactivated()
    {
        (isInside, isSelected, finger) = (false, false, null);
        LowerContent(false);
        motion!.Stop();
    }

    protected override void Animate()
    {
        UpdateState();
        motion!.Advance(World.Time.UnscaledDelta);
    }

    SelectableState CurrentState =>
        !IsUsable ? SelectableState.Disabled
        : isInside && finger != null ? SelectableState.Pressed
        : isSelected ? SelectableState.Selected
        : isInside ? SelectableState.Highlighted
        : SelectableState.Normal;

    void UpdateState()
    {
        var state = CurrentState;
        if (state == State) return;
        State = state;
        ShowState(state);
        OnStateChanged?.Invoke(state);
    }

    void LowerContent(bool dropped)
    {
        if (isLowered == dropped || !Content.IsAlive()) return;
        isLowered = dropped;
        Content.AnchoredPosition -= new Vector2(0, dropped ? ContentDrop : -ContentDrop);
    }
}
