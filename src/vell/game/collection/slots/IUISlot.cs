using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>A place in a team or on a hero, as screens fill it. Who asked for it cleans it up.</summary>
public interface IUISlot
{
    /// <summary>What sits here. It belongs to the slot and ends with the next change.</summary>
    ILens<ISelectableElement>? Element { get; }

    /// <param name="element">Null: the place becomes empty.</param>
    void SetElement(ILens<ISelectableElement>? element);

    void ConfigureSiblings(IUISlot? previousSlot, IUISlot? nextSlot);
    IUISlot? NextSlot { get; }
    IUISlot? PreviousSlot { get; }
    void Cleanup();

    /// <summary>The place was filled or emptied, maybe with what it held already.</summary>
    event Action SlotChanged;
}

public static class UISlots
{
    /// <summary>Makes the slots neighbours in a ring; a single one is its own neighbour.</summary>
    public static void LinkInRing(this IReadOnlyList<IUISlot> slots)
    {
        for (int i = 0; i < slots.Count; i++)
            slots[i].ConfigureSiblings(slots[(i + slots.Count - 1) % slots.Count], slots[(i + 1) % slots.Count]);
    }
}
