using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>What the player chooses from, and for what.</summary>
public sealed class SelectionPanelInfo
{
    /// <summary>The player goes back.</summary>
    public required Action onClose { get; init; }

    /// <summary>The place to be filled; null: there is none.</summary>
    public IUISlot? initialFocus { get; init; }

    /// <summary>Gives all of one kind that the player owns now. They belong to the panel from then on.</summary>
    public required Func<IReadOnlyList<ILens<ISelectableElement>>> forElements { get; init; }
    public EmptySlotProfile? emptyProfile { get; init; }

    /// <summary>What new things are counted above the list.</summary>
    public IReadOnlyList<BreadcrumbListener> breadcrumbListeners { get; init; } = [];

    /// <summary>The orders that the player can go through.</summary>
    public IReadOnlyList<ISelectionSortingMetric> additionalSortingMetrics { get; init; } = [];

    /// <summary>They decide among what is equal in the chosen order.</summary>
    public IReadOnlyList<ISelectionSortingMetric> secondarySortingMetrics { get; init; } = [];

    /// <summary>They decide before the chosen order.</summary>
    public IReadOnlyList<ISelectionSortingMetric> forcedPrimarySortingMetrics { get; init; } = [];

    /// <summary>The order at first, unless something is new: then that comes first.</summary>
    public ISelectionSortingMetric? defaultMetric { get; init; }

    /// <summary>What the tutorial wants done here.</summary>
    public TutorialRequirement? tutorialReq { get; init; }

    /// <summary>The tutorial wants something elsewhere: the way back is pointed at.</summary>
    public bool otherTutorialActive { get; init; }
    public bool disableInfoButton { get; init; }

    /// <summary>Darkens what lies behind the list. Not in the menu, where a short list would be almost black.</summary>
    public bool isShaded { get; init; }
}
