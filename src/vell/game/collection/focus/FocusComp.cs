using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>The strip of the selection panel that tells about the chosen element and what can be done with it.</summary>
public sealed class FocusComp : Component
{
    internal const string Shown = "SelectionPanelFocusCompActive";

    /// <param name="Text">The key of the button's text.</param>
    /// <param name="Run">Null: it can't be done.</param>
    /// <param name="IsLeaving">Takes the element out of its place.</param>
    /// <param name="IsOwn">The element's own, which may be the end of it.</param>
    readonly record struct MainAction(string Text, Action? Run, bool IsLeaving = false, bool IsOwn = false);

    const string SwapText = "panel_selection_generic_swap";

    [Authored] public UIRect SecondaryFocusAreaLeft = null!;
    [Authored] public Animator animator = null!;
    [Authored] public InfoButton FocusInfoButton = null!;
    [Authored] public Label FocusSelectInfoText = null!;
    [Authored] public Button FocusSelectMainButton = null!;
    [Authored] public Label focusSelectMainButtonText = null!;
    [Authored] public SceneObject swapIcon = null!;

    /// <summary>Where a finger can point at the main button and its words can still be read.</summary>
    [Authored] public UIRect pointyFingerLocation = null!;

    /// <summary>The looks of the main button, normal and pressed, for what fills the place and for what empties it.</summary>
    [Authored] public Sprite[] fillingLook = [], leavingLook = [];

    [Inject] readonly SelectionPanel selectionPanel = null!;
    [Inject] readonly InventoryUI inventoryUI = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly CameraDepthSorterCanvas depthHandler = null!;

    IUISlot? slot;
    MainAction mainAction;
    IDiscernibleValue<bool>? isHighlight;
    PointyFinger? pointyFinger;

    /// <summary>Tells about the element. The selection panel chooses it by the kind of elements in its list.</summary>
    public IFocusInfoPanel? FocusInfoPanel { get; set; }
    public ILens<ISelectableElement>? CachedFocus { get; private set; }

    /// <param name="toSlot">The place to be filled; null: there is none.</param>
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

    /// <summary>Points at the main button while the value is true and something can be done; null: never.</summary>
    public void ConfigureHighlight(IDiscernibleValue<bool>? highlight) => isHighlight = highlight;

    /// <summary>Forgets the element.</summary>
    public void ClearCache()
    {
        if (CachedFocus != null) CachedFocus.Data.onChange -= ConfigureMainButton;
        (CachedFocus, slot) = (null, null);
    }

    /// <summary>The selection panel has left.</summary>
    public void CleanPanel()
    {
        FocusInfoPanel?.ReturnToPool();
        FocusInfoPanel = null;
        ConfigureHighlight(null);
        ClearCache();
    }

    // Its one listener stays: what it does changes within a tap.
    protected override void Created()
    {
        FocusSelectMainButton.OnClick += Press;
        FocusSelectMainButton.OnTapped += usable =>
        {
            if (!usable && CachedFocus is { Data.InUse: false }) FocusInfoPanel?.Explain();
        };
    }

    protected override void Frame()
    {
        bool points = isHighlight?.Current == true && mainAction.Run != null && animator.IsInState(Shown) && !animator.IsInTransition();
        if (points == (pointyFinger != null)) return;
        if (points)
        {
            pointyFinger = pointyFingerFactory.Create(depthHandler.Canvas.RenderCamera!, pointyFingerLocation, depthHandler.Layer + 1);
            pointyFinger.OverrideRotationAndScale(-45, new(-1, 1, 1));
        }
        else PointyFinger.End(ref pointyFinger);
    }

    protected override void Deactivated() => PointyFinger.End(ref pointyFinger);
    protected override void Destroyed() => ClearCache();

    void Press()
    {
        var (focus, pressed) = (CachedFocus, mainAction);
        if (focus == null || pressed.Run == null) return;
        // What was taken along can now be left here.
        FocusSelectMainButton.IgnoreSecondTap();
        pressed.Run();
        if (!pressed.IsOwn) selectionPanel.FocusOnElement(focus);
        if (pressed.IsLeaving) selectionPanel.UpdateTutorialState();
        selectionPanel.UpdateEquippedStatus();
    }

    void ConfigureMainButton()
    {
        FocusSelectMainButton.Object.SetActive(slot != null);
        FocusSelectInfoText.Object.SetActive(slot != null);
        mainAction = slot == null ? default : Choose(CachedFocus!, slot);
        if (slot == null) return;
        focusSelectMainButtonText.Text = localizationHelper.GetLocalizedString(mainAction.Text, "menu");
        swapIcon.SetActive(mainAction.Text == SwapText);
        var look = mainAction.IsLeaving ? leavingLook : fillingLook;
        (FocusSelectMainButton.Image!.Sprite, FocusSelectMainButton.PressedSprite) = (look[0], look[1]);
        FocusSelectMainButton.Interactable = mainAction.Run != null;
    }

    MainAction Choose(ILens<ISelectableElement> focus, IUISlot slot)
    {
        var element = focus.Data;
        if (element.GetMainFocusButtonOverride() is { } own)
            return new(own.ButtonName, own.IsCurrentlyValid() ? () => own.Action(selectionPanel) : null, IsOwn: true);
        if (!element.InUse)
        {
            bool fits = element.ValidateSubCategory(slot) && (element.IsRemovable || slot.Element == null);
            return new(element.EquipLocalizedID, fits ? () => slot.SetElement(focus) : null);
        }
        if (!element.IsRemovable) return new(element.EquipLocalizedID, null);
        if (element.IsSwappable && slot.Element is { } other && other != focus && IsInNeighbour(slot, element))
            return new(SwapText, () => Swap(element, slot));
        return new(element.UnequipLocalizedID, () => WithSlotOf(element, static place => place.SetElement(null)), IsLeaving: true);
    }

    void Swap(ISelectableElement element, IUISlot slot) => WithSlotOf(element, place =>
    {
        var leaving = slot.Element;
        slot.SetElement(place.Element);
        place.SetElement(leaving);
    });

    void WithSlotOf(ISelectableElement element, Action<IUISlot> change)
    {
        if (inventoryUI.GetWrappedSlottedItem(element.InstanceID) is not { } place) return;
        change(place);
        place.Cleanup();
    }

    static bool IsInNeighbour(IUISlot slot, ISelectableElement element)
    {
        for (var other = slot.NextSlot; other != null && other != slot; other = other.NextSlot)
            if (element.Equals(other.Element?.Data)) return true;
        return false;
    }
}
