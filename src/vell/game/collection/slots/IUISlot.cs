using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>A slot in a team or on a hero that the player can fill. The caller must clean it up.</summary>
public interface IUISlot
{
    /// <summary>The element in the slot. The slot owns the lens and finishes it at the next change.</summary>
    ILens<ISelectableElement>? Element { get; }

    /// <param name="element">Null to empty the slot.</param>
    void SetElement(ILens<ISelectableElement>? element);

    void ConfigureSiblings(IUISlot? previousSlot, IUISlot? nextSlot);
    IUISlot? NextSlot { get; }
    IUISlot? PreviousSlot { get; }
    void Cleanup();

    /// <summary>Raised when the slot is filled or emptied, even if the content stays the same.</summary>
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
