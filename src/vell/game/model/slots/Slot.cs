namespace Vell.Game.Model;

/// <summary>A slot for an item that the player owns.</summary>
public interface IItemSlot
{
    int SlotIndex { get; }

    /// <summary>The instance id of the item in this slot. Empty if there is none.</summary>
    string SlottedItem { get; }
    event Action SlotChanged;
}

public interface ISlot : IItemSlot
{
    bool IsEditable { get; }
}

/// <summary>A slot of the player's loadout.</summary>
public sealed class Slot(int index, bool isEditable) : ISlot
{
    public int SlotIndex => index;
    public string SlottedItem { get; private set; } = "";
    public bool IsEditable => isEditable;

    public event Action SlotChanged = () => { };

    /// <summary>Raises the event even if the item stays the same.</summary>
    public void Set(string instanceID)
    {
        SetSilently(instanceID);
        RaiseSlotChanged();
    }

    /// <summary>Changes the slot without raising the event, for changes that affect several slots. <see cref="RaiseSlotChanged"/> must follow.</summary>
    internal void SetSilently(string instanceID) => SlottedItem = instanceID;

    internal void RaiseSlotChanged() => SlotChanged();
}
