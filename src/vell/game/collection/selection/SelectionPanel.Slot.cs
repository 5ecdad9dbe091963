using System.Globalization;

namespace Vell.Game.Collection;

/// <summary>The place that is being filled, and the way to its neighbours.</summary>
public sealed partial class SelectionPanel
{
    [Authored] public SceneObject CurrentSelectionArea = null!;
    [Authored] public Button SelectionFocusButton = null!;
    [Authored] public Button DecrementSelectionSlot = null!;
    [Authored] public Button IncrementSelectionSlot = null!;
    [Authored] public Animator SelectionAvatarComp = null!;

    /// <summary>Which of several places it is.</summary>
    [Authored] public Label placeText = null!;
    [Authored] public SceneObject inTeam = null!;

    [Inject] readonly SelectableElementAssetService templateService = null!;

    /// <summary>The list is not sorted anew: the player looks at the same cards for another place.</summary>
    void StepTo(IUISlot slot)
    {
        CloseFocusPanel();
        LinkTo(slot);
        FocusOnSlot();
    }

    void LinkTo(IUISlot? slot)
    {
        if (SelectionSlot.LinkedSlot is { } old)
        {
            old.SlotChanged -= UpdateSelectionState;
            old.SlotChanged -= UpdateEquippedStatus;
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
        inTeam.SetActive(isFilled && SelectionSlot.LinkedSlot is UITeamSlot);
        if (isFilled) SelectionAvatarComp.SetTrigger("Bounce");
    }

    void FocusOnSlot()
    {
        if (SelectionSlot.LinkedSlot?.Element is { } element) FocusOnElement(element);
    }

    static bool CanBeFilled(IUISlot? slot) => slot is not (null or UIWeaponSlot { WeaponType: EquipmentType.disabled or EquipmentType.permanent });
}
