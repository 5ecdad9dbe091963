using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.Game.Collection;

/// <summary>
/// The slots of the player's hero and aliens. A tap on a slot opens the selection panel for it, which covers the panel with the team meanwhile.
/// </summary>
public sealed class TeamSelectorComp : VantrelInitializableBehaviour, IEmptySlotProvider
{
    /// <summary>Players who have won at this node can let the game choose their team.</summary>
    static readonly WorldMapNodeUrl autoEquipUnlockNode = new("MapTrainingMode", "MapTrainingModeZone01", "MapTrainingModeZone01Encounter10");

    [Authored] public FillableSlot characterSlot = null!;

    /// <summary>In the order of the team.</summary>
    [Authored] public List<FillableSlot> torkSlots = [];
    [Authored] public Button autoEquipButton = null!;
    [Authored] public EmptySlotProfile emptySlotProfile = null!;
    [Authored] public TeamStats teamStats = null!;

    [Inject] readonly InventoryUI inventoryUI = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly SelectionPanel.Factory selectionPanelFactory = null!;
    [Inject] readonly SelectionSortingByLevel sortByLevel = null!;
    [Inject] readonly SelectionSortingByEquipped byEquipped = null!;
    [Inject] readonly SelectionSortingByTorkType byTorkType = null!;
    [Inject] readonly SelectionSortingByStarRating byTier = null!;
    [Inject] readonly SelectionSortingByName byName = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly BreadcrumbManager _breadcrumbManager = null!;
    [Inject] readonly WorldMapProgressManager galaxyProgressManager = null!;

    IDepthPanel? mySelectionPanel;

    public FillableSlot CharacterSlot => characterSlot;
    public IReadOnlyList<FillableSlot> TorkSlots => torkSlots;
    public IEnumerable<FillableSlot> AllSlots => torkSlots.Prepend(characterSlot);
    public EmptySlotProfile EmptySlotProfile => emptySlotProfile;

    IMenuContext MenuContext => GetInParents<IMenuContext>(includeInactive: true)!;

    /// <summary>Opens the selection panel for an alien's slot.</summary>
    public void StartAlienDive(IUISlot toSlot) => OpenSelectionPanel(() => new()
    {
        onClose = EndDive,
        initialFocus = toSlot,
        forElements = inventoryUI.GetAllAliens,
        emptyProfile = emptySlotProfile,
        additionalSortingMetrics = [byTier, sortByLevel, byTorkType, byName],
        secondarySortingMetrics = [byTier, byTorkType],
        forcedPrimarySortingMetrics = [byEquipped],
        defaultMetric = byTier,
        tutorialReq = tutorialTracker.ActivePhase.Current?.AllRequirements.OfType<TutorialRequirementEquipNumAlien>().FirstOrDefault(),
        disableInfoButton = MenuContext.SelectionPanelDisableInfoButton,
        isShaded = MenuContext.SelectionPanelNeedsShade,
    });

    /// <summary>Opens the selection panel for the hero's slot.</summary>
    public void StartCharacterDive(IUISlot toSlot) => OpenSelectionPanel(() => new()
    {
        onClose = EndDive,
        initialFocus = toSlot,
        forElements = inventoryUI.GetAllCharacters,
        emptyProfile = characterSlot.Object.Get<IEmptySlotProvider>()!.EmptySlotProfile,
        additionalSortingMetrics = [byTier, sortByLevel, byName],
        secondarySortingMetrics = [byTier],
        forcedPrimarySortingMetrics = [byEquipped],
        defaultMetric = byTier,
        disableInfoButton = MenuContext.SelectionPanelDisableInfoButton,
        isShaded = MenuContext.SelectionPanelNeedsShade,
    });

    /// <summary>Closes the selection panel and sends the new team to the server.</summary>
    public void EndDive()
    {
        Panel.SetDive(false);
        mySelectionPanel?.SetActive(false);
        mySelectionPanel = null;
        Refresh();
        profileInterface.FlushAll();
    }

    /// <summary>Puts the best aliens into the team, one of each kind.</summary>
    public void AutoEquip()
    {
        for (int i = 0; i < torkSlots.Count; i++) profileInterface.UnequipAlien(i);
        var bestAliens = inventory.GetHighestValueAliens(torkSlots.Count);
        for (int i = 0; i < bestAliens.Count; i++)
        {
            profileInterface.EquipAlien(i, bestAliens[i].ItemInformation.InstanceID);
            profileInterface.FlagAlienAsOld(bestAliens[i].ItemInformation.InstanceID);
        }
        profileInterface.FlushAll();
        _breadcrumbManager.UpdateTotals();
    }

    protected override void Initialized()
    {
        characterSlot.LinkedSlot = inventoryUI.GetCharacterLoadOut()[0];
        characterSlot.Button!.OnClick += () => StartCharacterDive(characterSlot.LinkedSlot!);
        var slots = inventoryUI.GetAlienLoadOut();
        for (int i = 0; i < torkSlots.Count; i++)
        {
            var slot = torkSlots[i];
            slot.LinkedSlot = slots[i];
            slot.Button!.OnClick += () => StartAlienDive(slot.LinkedSlot!);
        }
        foreach (var slot in AllSlots) slot.OnElementUpdate += _ => Refresh();
        autoEquipButton.Object.SetActive(galaxyProgressManager.GetExistingMapProgress(autoEquipUnlockNode.GalaxyId)
            ?.GetExistingNodeSave(autoEquipUnlockNode.ZoneId, autoEquipUnlockNode.NodeId)?.State == WorldMapNodeState.Complete);
    }

    /// <summary>The player may have got a better alien meanwhile.</summary>
    protected override void InitializedThenEnabled() => Refresh();

    void Refresh()
    {
        teamStats.Refresh();
        // Disabled if it would change nothing.
        autoEquipButton.Interactable = !inventory.GetHighestValueAliens(torkSlots.Count).ToHashSet().SetEquals(inventory.GetEquipedAliens());
    }

    IPanel Panel => GetInParents<IPanel>(includeInactive: true)!;

    /// <summary>Moves the team's panel into the background and opens the selection panel in front of it.</summary>
    void OpenSelectionPanel(Func<SelectionPanelInfo> createInfo)
    {
        Panel.SetDive(true);
        mySelectionPanel ??= selectionPanelFactory.Create(createInfo());
        mySelectionPanel.SetActive(true);
    }
}
