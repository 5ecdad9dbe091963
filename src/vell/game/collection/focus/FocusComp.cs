using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>The focus area of the selection panel: describes the selected element and offers the actions for it.</summary>
public sealed class FocusComp : Component
{
    /// <summary>The animator's state while the area is visible and at rest.</summary>
    internal const string ShownState = "SelectionPanelFocusCompActive";

    /// <param name="Text">The key of the button's text.</param>
    /// <param name="Run">Null if the action isn't possible now.</param>
    /// <param name="EmptiesSlot">Whether the action takes the element out of its slot.</param>
    /// <param name="IsElementAction">Whether the action comes from the element itself. The element may no longer exist afterwards.</param>
    readonly record struct MainAction(string Text, Action? Run, bool EmptiesSlot = false, bool IsElementAction = false);

    const string SwapText = "panel_selection_generic_swap";

    [Authored] public UIRect SecondaryFocusAreaLeft = null!;
    [Authored] public Animator animator = null!;
    [Authored] public InfoButton FocusInfoButton = null!;
    [Authored] public Label FocusSelectInfoText = null!;
    [Authored] public Button FocusSelectMainButton = null!;
    [Authored] public Label focusSelectMainButtonText = null!;
    [Authored] public SceneObject swapIcon = null!;

    /// <summary>Where a finger can point at the main button without covering its text.</summary>
    [Authored] public UIRect pointyFingerLocation = null!;

    /// <summary>The sprites of the main button, normal and pressed, for actions that fill the slot and for those that empty it.</summary>
    [Authored] public Sprite[] fillSlotSprites = [], emptySlotSprites = [];

    [Inject] readonly SelectionPanel selectionPanel = null!;
    [Inject] readonly InventoryUI inventoryUI = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly CameraDepthSorterCanvas depthHandler = null!;

    IUISlot? slot;
    MainAction mainAction;
    IDiscernibleValue<bool>? isHighlight;
    PointyFinger? pointyFinger;

    /// <summary>Describes the element. The selection panel creates it to suit the kind of elements in its list.</summary>
    public IFocusInfoPanel? FocusInfoPanel { get; set; }
    public ILens<ISelectableElement>? CachedFocus { get; private set; }

    /// <param name="toSlot">The slot to fill; null if there is none.</param>
    public void FocusOnElement(ILens<ISelectableElement> element, IUISlot? toSlot)
    {
        ClearCache();
        (CachedFocus, slot) = (element, toSlot);
        element.Data.onChange += ConfigureMainButton;
        FocusSelectInfoText.Text = localizationHelper.GetLocalizedString(element.Data.InfoLocalizedID, "menu");
        FocusInfoButton.ConfigureInfoSelection(element.Data);
        ConfigureMainButton();
        FocusInfoPanel?.ConfigurePanel(element.Data);
    }

    public void SetActive(bool setTo) => animator.SetBool("Active", setTo);

    /// <summary>Points a finger at the main button while the value is true and the action is possible. Null turns this off.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight) => isHighlight = highlight;

    /// <summary>Forgets the element and unsubscribes from it.</summary>
    public void ClearCache()
    {
        if (CachedFocus != null) CachedFocus.Data.onChange -= ConfigureMainButton;
        (CachedFocus, slot) = (null, null);
    }

    /// <summary>Called when the selection panel has been closed.</summary>
    public void CleanPanel()
    {
        FocusInfoPanel?.ReturnToPool();
        FocusInfoPanel = null;
        ConfigureHighlight(null);
        ClearCache();
    }

    // The button keeps a single click handler that runs the current action, because a tap itself changes that action.
    protected override void Created()
    {
        FocusSelectMainButton.OnClick += Press;
        FocusSelectMainButton.OnTapped += isUsable =>
        {
            if (!isUsable && CachedFocus is { Data.InUse: false }) FocusInfoPanel?.ExplainDisabledButton();
        };
    }

    protected override void Frame()
    {
        bool isPointing = isHighlight?.Current == true && mainAction.Run != null && animator.IsInState(ShownState) && !animator.IsInTransition();
        if (isPointing == (pointyFinger != null)) return;
        if (isPointing)
        {
            pointyFinger = pointyFingerFactory.Create(depthHandler.Canvas.RenderCamera!, pointyFingerLocation, depthHandler.Layer + 1);
            // Turned and mirrored, so that the hand doesn't cover the button's text.
            pointyFinger.OverrideRotationAndScale(rotation: -45, scale: new(-1, 1, 1));
        }
        else PointyFinger.End(ref pointyFinger);
    }

    protected override void Deactivated() => PointyFinger.End(ref pointyFinger);
    protected override void Destroyed() => ClearCache();

    void Press()
    {
        var (focus, action) = (CachedFocus, mainAction);
        if (focus == null || action.Run == null) return;
        // After this tap the button does the opposite: a double tap would equip the element and remove it again.
        FocusSelectMainButton.IgnoreSecondTap();
        action.Run();
        if (!action.IsElementAction) selectionPanel.FocusOnElement(focus);
        // The player may have undone the tutorial's task.
        if (action.EmptiesSlot) selectionPanel.UpdateTutorialState();
        selectionPanel.UpdateEquippedStatus();
    }

    void ConfigureMainButton()
    {
        FocusSelectMainButton.Object.SetActive(slot != null);
        FocusSelectInfoText.Object.SetActive(slot != null);
        mainAction = slot == null ? default : ChooseMainAction(CachedFocus!, slot);
        if (slot == null) return;
        focusSelectMainButtonText.Text = localizationHelper.GetLocalizedString(mainAction.Text, "menu");
        swapIcon.SetActive(mainAction.Text == SwapText);
        var sprites = mainAction.EmptiesSlot ? emptySlotSprites : fillSlotSprites;
        (FocusSelectMainButton.Image!.Sprite, FocusSelectMainButton.PressedSprite) = (sprites[0], sprites[1]);
        FocusSelectMainButton.Interactable = mainAction.Run != null;
    }

    MainAction ChooseMainAction(ILens<ISelectableElement> focus, IUISlot slot)
    {
        var element = focus.Data;
        if (element.GetMainFocusButtonOverride() is { } elementAction)
            return new(elementAction.ButtonName, elementAction.IsCurrentlyValid() ? () => elementAction.Action(selectionPanel) : null, IsElementAction: true);
        if (!element.InUse)
        {
            // The slot holds an element of the same kind: if this one can't be removed from a slot, neither can that one.
            bool fits = element.ValidateSubCategory(slot) && (element.IsRemovable || slot.Element == null);
            return new(element.EquipLocalizedID, fits ? () => slot.SetElement(focus) : null);
        }
        if (!element.IsRemovable) return new(element.EquipLocalizedID, Run: null);
        if (element.IsSwappable && slot.Element is { } other && other != focus && IsInAnotherSlot(slot, element))
            return new(SwapText, () => Swap(element, slot));
        return new(element.UnequipLocalizedID, () => WithSlotOf(element, static elementSlot => elementSlot.SetElement(null)), EmptiesSlot: true);
    }

    void Swap(ISelectableElement element, IUISlot slot) => WithSlotOf(element, elementSlot =>
    {
        var previous = slot.Element;
        slot.SetElement(elementSlot.Element);
        elementSlot.SetElement(previous);
    });

    void WithSlotOf(ISelectableElement element, Action<IUISlot> changeSlot)
    {
        if (inventoryUI.GetWrappedSlottedItem(element.InstanceID) is not { } elementSlot) return;
        changeSlot(elementSlot);
        elementSlot.Cleanup();
    }

    static bool IsInAnotherSlot(IUISlot slot, ISelectableElement element)
    {
        for (var other = slot.NextSlot; other != null && other != slot; other = other.NextSlot)
            if (element.Equals(other.Element?.Data)) return true;
        return false;
    }
}
