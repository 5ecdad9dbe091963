namespace Vell.Engine;

/// <summary>A switch that is on or off. In a group, turning one on turns the others off.</summary>
public class Toggle : Selectable, ISubmitHandler
{
    bool isOn;

    /// <summary>The sprites for on and off, which are shown by <see cref="Selectable.Image"/>.</summary>
    [Authored] public Sprite? OnSprite;
    [Authored] public Sprite? OffSprite;

    /// <summary>Only active while the toggle is on.</summary>
    [Authored] public SceneObject? Mark;
    [Authored] public ToggleGroup? Group;

    /// <summary>The handlers that are wired in a template. They are called first.</summary>
    [Authored] public AuthoredEvent<bool> Calls = new();

    /// <summary>Raised on every change, whether by the player or by code.</summary>
    public event Action<bool>? OnChanged;

    [Authored]
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value || !value && Group.IsAlive() && !Group.CanTurnOff(this)) return;
            SetQuietly(value);
            // A value that is set in a template calls no handlers.
            if (Object.Scene == null) return;
            if (value && Group.IsAlive()) Group.TurnOffOthers(this);
            Calls.Invoke(value);
            OnChanged?.Invoke(value);
        }
    }

    /// <summary>Changes the value without calling any handlers.</summary>
    public void SetQuietly(bool value)
    {
        isOn = value;
        ShowPosition();
    }

    public void Submitted(UIEvent data)
    {
        if (IsUsable) IsOn = !IsOn;
    }

    protected override void Tapped(PointerEvent pointer)
    {
        IsOn = !IsOn;
        // The second half of a double tap would undo the first.
        IgnoreSecondTap();
    }

    protected override void Activated()
    {
        base.Activated();
        if (Group.IsAlive()) Group.Add(this);
        ShowPosition();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        if (Group.IsAlive()) Group.Remove(this);
    }

    void ShowPosition()
    {
        if (Image.IsAlive() && (isOn ? OnSprite : OffSprite) is { } sprite) Image.Sprite = sprite;
        if (Mark.IsAlive()) Mark.SetActive(isOn);
    }
}
