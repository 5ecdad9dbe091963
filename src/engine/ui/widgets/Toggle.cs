namespace Vell.Engine;

/// <summary>On or off. In a group, one goes off when another goes on.</summary>
public class Toggle : Selectable, ISubmitHandler
{
    bool isOn;

    /// <summary>Pictures of the two positions, for <see cref="Selectable.Image"/>.</summary>
    [Authored] public Sprite? OnSprite;
    [Authored] public Sprite? OffSprite;

    /// <summary>Active only while on.</summary>
    [Authored] public SceneObject? Mark;
    [Authored] public ToggleGroup? Group;

    /// <summary>The calls that a template wires; they come first.</summary>
    [Authored] public AuthoredEvent<bool> Calls = new();

    /// <summary>Tells of every change, by finger or by code.</summary>
    public event Action<bool>? OnChanged;

    [Authored]
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value || !value && Group.IsAlive() && !Group.CanTurnOff(this)) return;
            SetQuietly(value);
            if (Object.Scene == null) return;
            if (value && Group.IsAlive()) Group.TurnOffOthers(this);
            Calls.Invoke(value);
            OnChanged?.Invoke(value);
        }
    }

    /// <summary>Nobody is told.</summary>
    public void SetQuietly(bool on)
    {
        isOn = on;
        ShowPosition();
    }

    public void Submitted(UIEvent data)
    {
        if (IsInteractable) IsOn = !IsOn;
    }

    protected override void Tapped(PointerEvent pointer)
    {
        IsOn = !IsOn;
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
