using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Combines several sort orders: each sorts the elements that are equal in those before it.</summary>
/// <param name="selectionSortingMetrics">The first one is the order that the player selected.</param>
/// <param name="forcedPrimarySortingMetric">Sort orders that take precedence over all others.</param>
public sealed class SelectionSortingByMultiple(
    IReadOnlyList<ISelectionSortingMetric> selectionSortingMetrics, IReadOnlyList<ISelectionSortingMetric>? forcedPrimarySortingMetric) : ISelectionSortingMetric
{
    /// <summary>The most important order comes first. An order that is both forced and selected isn't forced.</summary>
    readonly List<ISelectionSortingMetric> metrics =
        [.. (forcedPrimarySortingMetric ?? []).Except(selectionSortingMetrics), .. selectionSortingMetrics.Distinct()];

    public string LocalizedId => selectionSortingMetrics is [var selected, ..] ? selected.LocalizedId : "";

    public List<ILens<ISelectableElement>> GetSortedElements(IEnumerable<ILens<ISelectableElement>> elements, IUISlot? forSlot)
    {
        List<ILens<ISelectableElement>> sorted = [.. elements];
        // Each order is stable, so the last one applied counts most.
        for (int i = metrics.Count - 1; i >= 0; i--) sorted = metrics[i].GetSortedElements(sorted, forSlot);
        return sorted;
    }
}
