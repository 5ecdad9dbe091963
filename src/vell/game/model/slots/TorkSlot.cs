namespace Vell.Game.Model;

public interface ITorkSlot
{
    string Owner { get; }
    int SlotIndex { get; }
    string SlottedItem { get; }
    event Action SlotChanged;
}

/// <summary>A slot for an alien that belongs to one hero.</summary>
public sealed class TorkSlot(int index, string owner) : ITorkSlot
{
    public string Owner => owner;
    public int SlotIndex => index;
    public string SlottedItem { get; private set; } = "";

    public event Action SlotChanged = () => { };

    public void Set(string instanceID)
    {
        SlottedItem = instanceID;
        SlotChanged();
    }
}
