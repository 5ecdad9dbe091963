using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>
/// Lists all elements of one kind that the player owns, to select one for a slot. Only visible cards have a button object. The <see cref="FocusComp"/>
/// equips and unequips elements.
/// </summary>
public sealed partial class SelectionPanel : DepthPanel, IEmptySlotProvider
{
    internal const string Template = "Prefabs/UI/SelectionPanel";

    [Authored] public FillableSlot SelectionSlot = null!;
    [Authored] public FocusComp focusComp = null!;
    [Authored] public Button SortButton = null!;
    [Authored] public Label sortText = null!;
    [Authored] public Label CollectionInfoCountText = null!;
    [Authored] public Image countIcon = null!;
    [Authored] public ScrollView ScrollView = null!;
    [Authored] public RowList cards = null!;
    [Authored] public UIRect BreadcrumbPanelArea = null!;

    /// <summary>Darkens the background behind the list.</summary>
    [Authored] public SceneObject shade = null!;

    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly BreadcrumbManager breadcrumbManager = null!;
    [Inject] readonly BreadcrumbPanel.Factory breadcrumbPanelFactory = null!;
    [Inject] readonly SelectionSortingByNew byNew = null!;
    [Inject] readonly CameraDepthSorterCanvas depthHandler = null!;
    [Inject] readonly SelectionButton.Factory selectionButtonFactory = null!;

    readonly List<SelectionButton> buttons = [];
    SelectionPanelInfo? info;
    List<ISelectionSortingMetric> sortingMetrics = [];

    /// <summary>All elements, and those that are listed, in the order of the list.</summary>
    List<ILens<ISelectableElement>> elements = [], listedElements = [];
    ILens<ISelectableElement>? currentElementFocus;
    BreadcrumbPanel? breadcrumbPanel;
    Routine? scrollMovingRoutine;
    int currentSortIndex;
    bool isMoving;

    public EmptySlotProfile? EmptySlotProfile => info?.emptyProfile;

    /// <summary>Switches to the next sort order.</summary>
    public void IncrementSortingMetric() => SetSortingMetric((currentSortIndex + 1) % Math.Max(1, sortingMetrics.Count));

    /// <summary>Sorts the list again and removes items that the player no longer owns. The selected element stays selected if it is still listed.</summary>
    public void ReconfigureSelection()
    {
        if (info == null) return;
        listedElements = GetCombinedSortingMetric().GetSortedElements(elements, SelectionSlot.LinkedSlot);
        listedElements.RemoveAll(lens => !inventory.IsExistingInstance(lens.Data.InstanceID));
        if (currentElementFocus != null && !listedElements.Contains(currentElementFocus)) CloseFocusPanel();
        cards.Show(listedElements.Count, FillCard, PrepareCard);
        foreach (var button in buttons)
            if (!button.Object.IsActive) button.CleanButton();
        CollectionInfoCountText.Text = string.Create(CultureInfo.InvariantCulture, $"{listedElements.Count}/{gameConstants.CollectionCountLimit}");
    }

    /// <summary>Selects the element and shows the actions for it.</summary>
    public void FocusOnElement(ILens<ISelectableElement> element)
    {
        // A slot finishes its lens when the element leaves it. The list has another lens for the same element.
        if (element.IsFinished) element = elements.Find(candidate => candidate.Data.Equals(element.Data)) ?? element;
        currentElementFocus = element;
        UpdateSelectedCard();
        focusComp.FocusOnElement(element, SelectionSlot.LinkedSlot);
        focusComp.SetActive(true);
    }

    public void CloseFocusPanel()
    {
        currentElementFocus = null;
        focusComp.ClearCache();
        UpdateSelectedCard();
        focusComp.SetActive(false);
    }

    /// <summary>Updates which cards are marked as in use.</summary>
    public void UpdateEquippedStatus() => buttons.ForEach(static button => button.UpdateEquippedStatus());

    protected override void Initialized()
    {
        base.Initialized();
        cards.RowFactory = () => selectionButtonFactory.CreateClean().Object;
        SortButton.OnClick += IncrementSortingMetric;
        DecrementSelectionSlot.OnClick += () => SwitchToSlot(SelectionSlot.LinkedSlot!.PreviousSlot!);
        IncrementSelectionSlot.OnClick += () => SwitchToSlot(SelectionSlot.LinkedSlot!.NextSlot!);
        SelectionFocusButton.OnClick += FocusOnSlot;
        ScrollView.OnMoved += ScrollMoving;
        // A sequence of other screens has covered the list. It may change the player's items.
        OnFullyInSequence += ReconfigureSelection;
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        SetScrolling(false);
        // The player may have bought something on a page in front of the list.
        if (!AddMissingElements()) return;
        var previousFocus = currentElementFocus;
        ReconfigureSelection();
        if (previousFocus != null && inventory.IsExistingInstance(previousFocus.Data.InstanceID)) FocusOnElement(previousFocus);
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        SetScrolling(true);
    }

    protected override void BeforeInactivation(PanelDeactivationContext context)
    {
        base.BeforeInactivation(context);
        SetScrolling(false);
        // The selection survives if the panel is only covered, for example by the element's page.
        if (context.ShouldCleanUp) CloseFocusPanel();
        foreach (var element in elements)
            if (element.Data.IsNew) element.Data.FlagAsOld();
        breadcrumbManager.UpdateTotals();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        EndTutorial();
        foreach (var element in elements) element.Finish();
        buttons.ForEach(static button => button.CleanButton());
        focusComp.CleanPanel();
        LinkTo(null);
        SelectionSlot.Active = false;
        breadcrumbPanel?.ReturnToPool();
        (info, breadcrumbPanel, elements, listedElements) = (null, null, [], []);
    }

    void Configure(SelectionPanelInfo info)
    {
        Initialize();
        this.info = info;
        SelectionSlot.Active = true;
        LinkTo(info.initialFocus);
        if (info.breadcrumbListeners.Count > 0) breadcrumbPanel = breadcrumbPanelFactory.Create(BreadcrumbPanelArea, info.breadcrumbListeners);
        AddMissingElements();
        sortingMetrics = [.. info.additionalSortingMetrics];
        if (elements.Exists(static element => element.Data.IsNew))
        {
            sortingMetrics.Insert(0, byNew);
            info.defaultMetric = byNew;
        }
        ScrollView.VerticalPosition = 1;
        SetSortingMetric(Math.Max(0, sortingMetrics.LastIndexOf(info.defaultMetric!)));
        focusComp.FocusInfoButton.Object.SetActive(!info.disableInfoButton);
        shade.SetActive(info.isShaded);
        countIcon.Sprite = breadcrumbManager.GetSprite(info.initialFocus is UICrystalSlot ? BreadcrumbCountType.LOOT : BreadcrumbCountType.TORK);
        FocusOnSlot();
    }

    /// <summary>Adds the elements that the player owns and the panel doesn't have yet. Returns false if there are none.</summary>
    bool AddMissingElements()
    {
        int count = elements.Count;
        foreach (var element in info!.forElements())
        {
            if (elements.Exists(existing => existing.Data.Equals(element.Data))) element.Finish();
            else elements.Add(element);
        }
        if (elements is [var firstElement, ..]) focusComp.FocusInfoPanel ??= templateService.CreateFocusInfoPanel(firstElement.Data, focusComp);
        return elements.Count > count;
    }

    void SetSortingMetric(int index)
    {
        currentSortIndex = index;
        ReconfigureSelection();
        string order = GetCombinedSortingMetric().LocalizedId;
        sortText.Text = order.Length > 0 ? localizationHelper.GetLocalizedString(order, "menu") : "";
    }

    SelectionSortingByMultiple GetCombinedSortingMetric() =>
        // Skip and Take, because there may be no metric at all.
        new([.. sortingMetrics.Skip(currentSortIndex).Take(1), .. info!.secondarySortingMetrics], info.forcedPrimarySortingMetrics);

    /// <summary>Called for each new card of the list.</summary>
    void PrepareCard(SceneObject card) => buttons.Add(card.Get<SelectionButton>()!);

    /// <summary>Called whenever a card of the list has to show an element.</summary>
    void FillCard(SceneObject card, int index)
    {
        var element = listedElements[index];
        var button = card.Get<SelectionButton>()!;
        button.Configure(element.Data, depthHandler, SelectionSlot.LinkedSlot is not { } slot || element.Data.ValidateSubCategory(slot));
        button.AddListener(() => FocusOnElement(element));
        button.SetSelected(element.Data.InstanceID == currentElementFocus?.Data.InstanceID);
        button.UpdateCachedMoving(isMoving);
        button.ConfigureHighlight(element == highlightedElement ? alwaysOn : null);
    }

    void UpdateSelectedCard()
    {
        foreach (var button in buttons)
            button.SetSelected(currentElementFocus != null && button.ReferenceElement?.InstanceID == currentElementFocus.Data.InstanceID);
    }

    void SetScrolling(bool isScrollable)
    {
        ScrollView.Enabled = isScrollable;
        SetMoving(!isScrollable);
    }

    void ScrollMoving()
    {
        if (scrollMovingRoutine is not { IsRunning: true } && ScrollView.IsMoving && IsFullyActive()) StartRoutine(ref scrollMovingRoutine, WaitForScrollSettled());
    }

    IEnumerator WaitForScrollSettled()
    {
        SetMoving(true);
        while (ScrollView.IsMoving) yield return null;
        SetMoving(false);
    }

    void SetMoving(bool moving)
    {
        isMoving = moving;
        foreach (var button in buttons) button.UpdateCachedMoving(moving);
    }

    public sealed class Factory(DepthPanelServices services) : Factory<SelectionPanel>(services, Template, madeInAdvance: 1)
    {
        /// <summary>Creates the panel, which the caller must then show with <see cref="DepthPanel.SetActive"/>.</summary>
        public SelectionPanel Create(SelectionPanelInfo info)
        {
            var panel = Open(info.onClose, panel => panel.Configure(info));
            panel.UpdateTutorialState();
            return panel;
        }
    }
}
