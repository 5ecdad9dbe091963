using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Several orders in one: each decides where those before it find no difference.</summary>
/// <param name="selectionSortingMetrics">The first is the one that the player chose.</param>
/// <param name="forcedPrimarySortingMetric">They decide before all others.</param>
public sealed class SelectionSortingByMultiple(
    IReadOnlyList<ISelectionSortingMetric> selectionSortingMetrics, IReadOnlyList<ISelectionSortingMetric>? forcedPrimarySortingMetric) : ISelectionSortingMetric
{
    readonly List<ISelectionSortingMetric> metrics =
        [.. (forcedPrimarySortingMetric ?? []).Except(selectionSortingMetrics), .. selectionSortingMetrics.Distinct()];

    public string LocalizedId => selectionSortingMetrics is [var chosen, ..] ? chosen.LocalizedId : "";

    public List<ILens<ISelectableElement>> GetSortedElements(IEnumerable<ILens<ISelectableElement>> elements, IUISlot? forSlot)
    {
        List<ILens<ISelectableElement>> sorted = [.. elements];
        for (int i = metrics.Count - 1; i >= 0; i--) sorted = metrics[i].GetSortedElements(sorted, forSlot);
        return sorted;
    }
}
