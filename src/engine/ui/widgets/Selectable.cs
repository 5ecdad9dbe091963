namespace Vell.Engine;

public enum SelectableState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>
/// Something that a finger can use. It shows its state with other pictures, moves under the finger, and shakes when it is tapped although
/// it is switched off.
/// </summary>
public abstract class Selectable : Component, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler,
    IPointerClickHandler, ISelectHandler, IDeselectHandler
{
    /// <summary>Words on a disabled picture are as faint as it is.</summary>
    static readonly Color disabledContent = new(.72f, .68f, .88f);

    TouchMotion? motion;
    bool isInside, isSelected, isLowered;
    int? finger;
    PointerEvent? tapper;

    /// <summary>The picture that changes with the state; its own sprite is the normal one.</summary>
    [Authored] public Image? Image;
    [Authored] public Sprite? HighlightedSprite;
    [Authored] public Sprite? PressedSprite;
    [Authored] public Sprite? SelectedSprite;

    /// <summary>Without one, everything is tinted with <see cref="DisabledTint"/>.</summary>
    [Authored] public Sprite? DisabledSprite;
    [Authored] public Color DisabledTint = new(.45f, .45f, .45f);

    /// <summary>What lies on the picture: it moves down while the pressed sprite is shown.</summary>
    [Authored] public UIRect? Content;
    [Authored] public float ContentDrop = 10;

    /// <summary>Off for what should keep still under the finger.</summary>
    [Authored] public bool Moves = true;

    /// <summary>The widget's own switch.</summary>
    [Authored]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!IsActiveAndEnabled) return;
            var before = State;
            UpdateState();
            // Below a group that is switched off the state stays the same, but not its look.
            if (State == before) ShowState(State);
        }
    } = true;

    /// <summary>Whether it can be used now: the own switch and those of all groups above.</summary>
    public bool IsInteractable
    {
        get
        {
            if (!Interactable) return false;
            for (Transform? at = Transform; at != null; at = at.Parent)
            {
                if (at.Object.Group is not { } group) continue;
                if (!group.Interactable) return false;
                if (group.IgnoresParents) return true;
            }
            return true;
        }
    }

    public SelectableState State { get; private set; }

    public event Action<SelectableState>? OnStateChanged;

    /// <summary>A finger came and went on it; told before anything comes of it. False: it is switched off.</summary>
    public event Action<bool>? OnTapped;

    /// <summary>The tap has made it something else, for which the second half of a double tap isn't meant.</summary>
    public void IgnoreSecondTap()
    {
        if (tapper?.LastTap is { } tap && tap.Taker == Object) tapper.LastTap = tap with { Taker = null };
    }

    public virtual void PointerDown(PointerEvent pointer)
    {
        finger ??= pointer.PointerId;
        // Two fingers at once are one tap.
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
        tapper = pointer;
        bool isUsable = IsInteractable;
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

    /// <summary>A finger came and went on it while it could be used.</summary>
    protected virtual void Tapped(PointerEvent pointer) { }

    /// <summary>The keyboard is now for this widget, or no longer.</summary>
    protected virtual void SelectionChanged(bool isSelected) { }

    /// <summary>Called when the state changes, and once on each activation; before those who listen.</summary>
    protected virtual void ShowState(SelectableState state)
    {
        bool pressed = state == SelectableState.Pressed;
        // A group that is switched off for a moment, while a panel moves, must not make its buttons flicker.
        bool disabled = !Interactable;
        if (Image.IsAlive())
            Image.OverrideSprite = disabled ? DisabledSprite : state switch
            {
                SelectableState.Highlighted => HighlightedSprite,
                SelectableState.Pressed => PressedSprite,
                SelectableState.Selected => SelectedSprite,
                _ => null,
            };
        Object.Tint = disabled && DisabledSprite == null ? DisabledTint : null;
        if (Content.IsAlive()) Content.Object.Tint = disabled && DisabledSprite != null ? disabledContent : null;
        LowerContent(pressed && PressedSprite != null);
        if (!Moves) return;
        if (pressed) motion?.Press();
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
        !IsInteractable ? SelectableState.Disabled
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
