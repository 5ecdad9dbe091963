using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>A sort order for lists of elements. There is one instance of each type, so that orders can be compared by reference.</summary>
public interface ISelectionSortingMetric
{
    /// <summary>A text key in the category "menu"; empty if the order has no name.</summary>
    string LocalizedId { get; }

    /// <summary>Returns a sorted copy of the list. The sort is stable.</summary>
    /// <param name="forSlot">The slot to fill: elements that fit into it come first. If null, all elements count as fitting.</param>
    List<ILens<ISelectableElement>> GetSortedElements(IEnumerable<ILens<ISelectableElement>> elements, IUISlot? forSlot);
}
