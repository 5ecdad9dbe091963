using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>An order for a list of elements. There is one object of each kind: they are told apart by identity.</summary>
public interface ISelectionSortingMetric
{
    /// <summary>A text key of the category "menu"; empty: the order has no name.</summary>
    string LocalizedId { get; }

    /// <summary>A new list. Equal elements keep their order.</summary>
    /// <param name="forSlot">The place to be filled: what fits comes first. Null: everything fits.</param>
    List<ILens<ISelectableElement>> GetSortedElements(IEnumerable<ILens<ISelectableElement>> elements, IUISlot? forSlot);
}
