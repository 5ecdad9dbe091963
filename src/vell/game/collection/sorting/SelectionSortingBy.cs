using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Sorts by one key, in ascending order.</summary>
/// <param name="fitsFirst">Whether elements that fit into the slot come first, whatever their keys.</param>
public abstract class SelectionSortingBy<TKey>(string localizedId, bool fitsFirst = true) : ISelectionSortingMetric
{
    public string LocalizedId => localizedId;

    public List<ILens<ISelectableElement>> GetSortedElements(IEnumerable<ILens<ISelectableElement>> elements, IUISlot? forSlot) =>
        [.. elements.OrderBy(lens => fitsFirst && forSlot != null && !lens.Data.ValidateSubCategory(forSlot)).ThenBy(lens => KeyOf(lens.Data), Comparer)];

    protected virtual IComparer<TKey> Comparer => Comparer<TKey>.Default;

    protected abstract TKey KeyOf(ISelectableElement element);

    /// <summary>Returns the element's value for a type, or the default if it has none.</summary>
    protected static T? ResolveOrDefault<T>(ISelectableElement element) => element.TryResolve(out T? value, optional: true) ? value : default;
}

/// <summary>Elements with the most stars come first.</summary>
public sealed class SelectionSortingByStarRating() : SelectionSortingBy<int>("sorting_tier")
{
    protected override int KeyOf(ISelectableElement element) => -ResolveOrDefault<SelectableStarTier>(element)?.Tier ?? 0;
}

/// <summary>Elements with the highest level, which they provide as an <c>int</c>, come first.</summary>
public sealed class SelectionSortingByLevel() : SelectionSortingBy<int>("sorting_level")
{
    protected override int KeyOf(ISelectableElement element) => -ResolveOrDefault<int>(element);
}

/// <summary>Elements that are in use come first.</summary>
public sealed class SelectionSortingByEquipped() : SelectionSortingBy<bool>(localizedId: "")
{
    protected override bool KeyOf(ISelectableElement element) => !element.InUse;
}

public sealed class SelectionSortingByNew() : SelectionSortingBy<bool>("sorting_new")
{
    protected override bool KeyOf(ISelectableElement element) => !element.IsNew;
}

/// <summary>Doesn't change the order, because no element provides a colour.</summary>
public sealed class SelectionSortingByColour() : SelectionSortingBy<TorkSequenceType>("sorting_colour")
{
    protected override TorkSequenceType KeyOf(ISelectableElement element) => ResolveOrDefault<TorkSequenceType>(element);
}

/// <summary>Only for lists of aliens: other elements have no type.</summary>
public sealed class SelectionSortingByTorkType() : SelectionSortingBy<int>("sorting_tork_type")
{
    protected override int KeyOf(ISelectableElement element) => ResolveOrDefault<AlienTypeScriptable>(element)!.AlienTypeSortingPriority;
}

/// <summary>Crystals that are ready soonest come first. They provide their remaining seconds as a <c>double</c>.</summary>
public sealed class SelectionSortingByTimer() : SelectionSortingBy<double>("sorting_timer", fitsFirst: false)
{
    protected override double KeyOf(ISelectableElement element) => ResolveOrDefault<double>(element);
}

public sealed class SelectionSortingByName() : SelectionSortingBy<string>("sorting_name", fitsFirst: false)
{
    protected override IComparer<string> Comparer => StringComparer.Create(World.Current.Typography.Culture, ignoreCase: false);

    protected override string KeyOf(ISelectableElement element) => element.LocalizedName;
}

/// <summary>
/// Crystals with the highest possible star tier come first, then those with the best chance of it. They provide both in a single <c>int</c>.
/// </summary>
public sealed class SelectionSortingByHighestTierAndDropRate() : SelectionSortingBy<int>("sorting_tier", fitsFirst: false)
{
    protected override int KeyOf(ISelectableElement element) => -ResolveOrDefault<int>(element);
}
