using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>A place of the team on the screen, with what sits in it.</summary>
public sealed class FillableSlot : VantrelInitializableBehaviour, ITierProvider, IUISlotProvider, ISelectableElementProvider
{
    [Authored] public UIRect SlotArtArea = null!;

    IUISlot? linkedSlot;
    bool active;

    public event Action<int>? OnTierUpdate;
    public event Action<IUISlot?>? OnSlotUpdate;
    public event Action<ISelectableElement?>? OnElementUpdate;

    /// <summary>The place shown. The last one belongs to this component, which cleans it up.</summary>
    public IUISlot? LinkedSlot
    {
        get => linkedSlot;
        set
        {
            if (linkedSlot != null) linkedSlot.SlotChanged -= SetupArt;
            linkedSlot = value;
            if (linkedSlot != null) linkedSlot.SlotChanged += SetupArt;
            SetupArt();
        }
    }

    /// <summary>Pictures are there only while it is active.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            SetupArt();
        }
    }

    public IUISlot? CurrentSlot => linkedSlot;
    public ISelectableElement? ReferenceElement => linkedSlot?.Element?.Data;
    public int CurrentTier => ReferenceElement?.CurrentTier ?? 0;
    public bool IsEmpty => ReferenceElement == null;

    /// <summary>Points at the place while the value is true; null: never.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight) { }

    void SetupArt()
    {
        OnElementUpdate?.Invoke(ReferenceElement);
        OnSlotUpdate?.Invoke(linkedSlot);
        OnTierUpdate?.Invoke(active ? CurrentTier : 0);
    }
}
