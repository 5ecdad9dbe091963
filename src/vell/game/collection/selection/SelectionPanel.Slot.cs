using System.Globalization;

namespace Vell.Game.Collection;

/// <summary>The part of the panel that shows the slot to fill and switches to its neighbours.</summary>
public sealed partial class SelectionPanel
{
    [Authored] public SceneObject CurrentSelectionArea = null!;
    [Authored] public Button SelectionFocusButton = null!;
    [Authored] public Button DecrementSelectionSlot = null!;
    [Authored] public Button IncrementSelectionSlot = null!;
    [Authored] public Animator SelectionAvatarComp = null!;

    /// <summary>The number of the slot, if there are several.</summary>
    [Authored] public Label placeText = null!;

    /// <summary>Marks the slot's alien or hero as part of the team.</summary>
    [Authored] public SceneObject inTeamMark = null!;

    [Inject] readonly SelectableElementAssetService templateService = null!;

    /// <summary>Switches to another slot without sorting the list again, so that the cards stay where they are.</summary>
    void SwitchToSlot(IUISlot slot)
    {
        CloseFocusPanel();
        LinkTo(slot);
        FocusOnSlot();
    }

    void LinkTo(IUISlot? slot)
    {
        if (SelectionSlot.LinkedSlot is { } previousSlot)
        {
            previousSlot.SlotChanged -= UpdateSelectionState;
            previousSlot.SlotChanged -= UpdateEquippedStatus;
        }
        SelectionSlot.LinkedSlot = slot;
        CurrentSelectionArea.SetActive(slot != null);
        if (slot == null) return;
        slot.SlotChanged += UpdateSelectionState;
        slot.SlotChanged += UpdateEquippedStatus;
        UpdateSelectionState();
        DecrementSelectionSlot.Object.SetActive(CanBeFilled(slot.PreviousSlot));
        IncrementSelectionSlot.Object.SetActive(CanBeFilled(slot.NextSlot));
        placeText.Text = slot is UITeamSlot { SlotIndex: var index, NextSlot: not null } ? localizationHelper.GetLocalizedString("panel_selection_place", "menu")
            .Replace("[#number]", (index + 1).ToString(CultureInfo.InvariantCulture)) : "";
    }

    void UpdateSelectionState()
    {
        bool isFilled = SelectionSlot.LinkedSlot?.Element != null;
        SelectionFocusButton.Interactable = isFilled;
        inTeamMark.SetActive(isFilled && SelectionSlot.LinkedSlot is UITeamSlot);
        if (isFilled) SelectionAvatarComp.SetTrigger("Bounce");
    }

    void FocusOnSlot()
    {
        if (SelectionSlot.LinkedSlot?.Element is { } element) FocusOnElement(element);
    }

    static bool CanBeFilled(IUISlot? slot) => slot is not (null or UIWeaponSlot { WeaponType: EquipmentType.disabled or EquipmentType.permanent });
}
