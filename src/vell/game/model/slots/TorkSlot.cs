namespace Vell.Game.Model;

// Not used by the game: all types in this file.

public interface ITorkSlot
{
    /// <summary>The instance id of the hero that the slot belongs to.</summary>
    string Owner { get; }
    int SlotIndex { get; }
    string SlottedItem { get; }
    event Action SlotChanged;
}

/// <summary>A slot for an alien that belongs to one hero. In the game, aliens belong to the team.</summary>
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
