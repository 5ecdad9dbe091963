using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>The configuration of a selection panel: what the player selects from, and for which slot.</summary>
public sealed class SelectionPanelInfo
{
    /// <summary>Called when the player goes back.</summary>
    public required Action onClose { get; init; }

    /// <summary>The slot to fill; null if there is none.</summary>
    public IUISlot? initialFocus { get; init; }

    /// <summary>Returns all elements of one kind that the player owns now. The panel finishes their lenses.</summary>
    public required Func<IReadOnlyList<ILens<ISelectableElement>>> forElements { get; init; }
    public EmptySlotProfile? emptyProfile { get; init; }

    /// <summary>The kinds of new items that are counted above the list.</summary>
    public IReadOnlyList<BreadcrumbListener> breadcrumbListeners { get; init; } = [];

    /// <summary>The sort orders between which the player can switch.</summary>
    public IReadOnlyList<ISelectionSortingMetric> additionalSortingMetrics { get; init; } = [];

    /// <summary>Sort orders for elements that are equal in the selected one.</summary>
    public IReadOnlyList<ISelectionSortingMetric> secondarySortingMetrics { get; init; } = [];

    /// <summary>Sort orders that take precedence over the selected one.</summary>
    public IReadOnlyList<ISelectionSortingMetric> forcedPrimarySortingMetrics { get; init; } = [];

    /// <summary>The initial sort order. The panel sets it to <see cref="SelectionSortingByNew"/> if there are new items.</summary>
    public ISelectionSortingMetric? defaultMetric { get; set; }

    /// <summary>The tutorial's task on this panel.</summary>
    public TutorialRequirement? tutorialReq { get; init; }

    /// <summary>Whether the tutorial's task is elsewhere, so that a finger points at the back button.</summary>
    public bool otherTutorialActive { get; init; }

    /// <summary>Whether the button that opens the element's page is hidden.</summary>
    public bool disableInfoButton { get; init; }

    /// <summary>Whether the background behind the list is darkened. Not in the menu, where the screen would be almost black behind a short list.</summary>
    public bool isShaded { get; init; }
}
