using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Orders by one key, the least first.</summary>
/// <param name="fitsFirst">What fits the place comes first, whatever its key.</param>
public abstract class SelectionSortingBy<TKey>(string localizedId, bool fitsFirst = true) : ISelectionSortingMetric
{
    public string LocalizedId => localizedId;

    public List<ILens<ISelectableElement>> GetSortedElements(IEnumerable<ILens<ISelectableElement>> elements, IUISlot? forSlot) =>
        [.. elements.OrderBy(lens => fitsFirst && forSlot != null && !lens.Data.ValidateSubCategory(forSlot)).ThenBy(lens => KeyOf(lens.Data), Comparer)];

    protected virtual IComparer<TKey> Comparer => Comparer<TKey>.Default;

    protected abstract TKey KeyOf(ISelectableElement element);

    /// <summary>What the element tells about itself; the default when it doesn't answer.</summary>
    protected static T? ResolveOrDefault<T>(ISelectableElement element) => element.TryResolve(out T? answer, optional: true) ? answer : default;
}

public sealed class SelectionSortingByStarRating() : SelectionSortingBy<int>("sorting_tier")
{
    protected override int KeyOf(ISelectableElement element) => -ResolveOrDefault<SelectableStarTier>(element)?.Tier ?? 0;
}

public sealed class SelectionSortingByLevel() : SelectionSortingBy<int>("sorting_level")
{
    protected override int KeyOf(ISelectableElement element) => -ResolveOrDefault<int>(element);
}

/// <summary>What is in use comes first.</summary>
public sealed class SelectionSortingByEquipped() : SelectionSortingBy<bool>("")
{
    protected override bool KeyOf(ISelectableElement element) => !element.InUse;
}

public sealed class SelectionSortingByNew() : SelectionSortingBy<bool>("sorting_new")
{
    protected override bool KeyOf(ISelectableElement element) => !element.IsNew;
}

public sealed class SelectionSortingByColour() : SelectionSortingBy<TorkSequenceType>("sorting_colour")
{
    protected override TorkSequenceType KeyOf(ISelectableElement element) => ResolveOrDefault<TorkSequenceType>(element);
}

/// <summary>Only for lists of aliens.</summary>
public sealed class SelectionSortingByTorkType() : SelectionSortingBy<int>("sorting_tork_type")
{
    protected override int KeyOf(ISelectableElement element) => ResolveOrDefault<AlienTypeScriptable>(element)!.AlienTypeSortingPriority;
}

/// <summary>What is ready next comes first.</summary>
public sealed class SelectionSortingByTimer() : SelectionSortingBy<double>("sorting_timer", fitsFirst: false)
{
    protected override double KeyOf(ISelectableElement element) => ResolveOrDefault<double>(element);
}

public sealed class SelectionSortingByName() : SelectionSortingBy<string>("sorting_name", fitsFirst: false)
{
    protected override IComparer<string> Comparer => StringComparer.Create(World.Current.Typography.Culture, ignoreCase: false);

    protected override string KeyOf(ISelectableElement element) => element.LocalizedName;
}

/// <summary>The crystals that may hold the best.</summary>
public sealed class SelectionSortingByHighestTierAndDropRate() : SelectionSortingBy<int>("sorting_tier", fitsFirst: false)
{
    protected override int KeyOf(ISelectableElement element) => -ResolveOrDefault<int>(element);
}
