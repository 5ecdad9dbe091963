namespace Vell.Game.Model;

/// <summary>A place for something that the player owns.</summary>
public interface IItemSlot
{
    int SlotIndex { get; }

    /// <summary>The instance id of what sits here; empty when nothing does.</summary>
    string SlottedItem { get; }
    event Action SlotChanged;
}

public interface ISlot : IItemSlot
{
    bool IsEditable { get; }
}

/// <summary>A place in a team.</summary>
public sealed class Slot(int index, bool isEditable) : ISlot
{
    public int SlotIndex => index;
    public string SlottedItem { get; private set; } = "";
    public bool IsEditable => isEditable;

    public event Action SlotChanged = () => { };

    /// <summary>Tells about it even when it is the same item.</summary>
    public void Set(string instanceID)
    {
        SetSilently(instanceID);
        RaiseSlotChanged();
    }

    /// <summary>Changes it without a word, for changes of several slots: <see cref="RaiseSlotChanged"/> follows.</summary>
    internal void SetSilently(string instanceID) => SlottedItem = instanceID;

    internal void RaiseSlotChanged() => SlotChanged();
}
