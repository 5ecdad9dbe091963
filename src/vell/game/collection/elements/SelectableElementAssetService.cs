using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Creates the parts of the UI that suit an element: its picture or figure, labels, info pages and actions.</summary>
/// <param name="selectionButtonInfoFactoryWeapon">Creates the labels of aliens.</param>
public sealed class SelectableElementAssetService(
    FillableSlotAvatarSprite.Factory fillableAvatarFactorySprite, SelectionButtonInfoAlien.Factory selectionButtonInfoFactoryWeapon,
    SelectionButtonInfoCharacter.Factory selectionButtonInfoFactoryCharacter, SelectionButtonInfoLoot.Factory selectionButtonInfoFactoryloot,
    FillableSlotAvatarSkeleton.Factory skeletonFactory, FillableSlotAvatarTemplate.Factory fillableAvatarFactoryTemplate,
    Lazy<IReadOnlyList<IInfoPanelFactory>> infoPanels, Lazy<IReadOnlyList<IFocusPanelFactory>> focusPanels,
    Lazy<IReadOnlyList<IFillableSlotFunctionFactory>> slotFunctions, VellNavigablePanelDatabase panels)
{
    /// <summary>Creates the element's small picture (of an alien's current form), or its large art: an animated figure or a whole crystal.</summary>
    public IFillableSlotAvatar CreateAvatar(ISelectableElement element, UIRect parent, CameraDepthSorterCanvas? depthHandler = null, bool highRes = false) =>
        (highRes ? CreateLargeAvatar(element, parent, depthHandler) : null)
        ?? fillableAvatarFactorySprite.Create(BadgeOf(element) ?? element.LowResAsset, parent, sizeByMinWidthOrHeight: true);

    /// <summary>Creates the small picture of an item that the player doesn't own.</summary>
    /// <param name="picture">Replaces the item's usual picture; null to show that.</param>
    public IFillableSlotAvatar CreateAvatar(IUIItemResource resource, UIRect parent, WeakAssetReference? picture = null) =>
        fillableAvatarFactorySprite.Create(picture ?? resource.SimpleWeakAsset, parent, sizeByMinWidthOrHeight: true);

    /// <summary>Creates the animated figure of an alien or hero; null for other elements.</summary>
    public FillableSlotAvatarSkeleton? CreateSkeletonAvatar(ISelectableElement element, UIRect parent) => element switch
    {
        SelectableAlienWrapper { SkeletonUIAsset: var figure } =>
            skeletonFactory.Create(figure.SkeletonData, figure.SkeletonZoom, figure.SkeletonOffset, parent),
        SelectableCharacterWrapper hero => skeletonFactory.Create(hero.HighResAsset, hero.SpriteHighResZoom, hero.SpriteHighResOffset, parent),
        _ => null,
    };

    /// <summary>Creates the animated figure of an alien or hero that the player doesn't own; null for other items.</summary>
    public FillableSlotAvatarSkeleton? CreateSkeletonAvatar(IUIItemResource resource, UIRect parent) => resource switch
    {
        IAlienBase { AlienSkeletonUIAsset: var figure } => skeletonFactory.Create(figure.SkeletonData, figure.SkeletonZoom, figure.SkeletonOffset, parent),
        ICharacterBase hero => skeletonFactory.Create(hero.ComplexWeakAsset, hero.HighResSpriteZoom, hero.HighResSpriteOffset, parent),
        _ => null,
    };

    /// <summary>Creates the large art of a crystal.</summary>
    public FillableSlotAvatarTemplate CreateLootAvatar(ILootBase lootBase, UIRect parent, CameraDepthSorterCanvas? depthHandler) =>
        fillableAvatarFactoryTemplate.Create(lootBase.ComplexWeakAsset, parent, depthHandler);

    /// <summary>Creates the page with all details of the element. Null if there is none for its kind, or none in this scene.</summary>
    public IDepthPanel? CreateInfoPanel(ISelectableElement element, Action onClose) =>
        infoPanels.Value.Select(factory => factory.Create(onClose, element)).FirstOrDefault(static panel => panel != null);

    /// <summary>Creates the panel that describes the element in the focus area. Null if there is none for its kind, or none in this scene.</summary>
    public IFocusInfoPanel? CreateFocusInfoPanel(ISelectableElement element, FocusComp focusComp) =>
        focusPanels.Value.Select(factory => factory.Create(focusComp, element)).FirstOrDefault(static panel => panel != null);

    /// <summary>Creates the buttons for what can be done with the element in its slot. Null if there are none for its kind.</summary>
    public IFillableSlotFunction? CreateFillableSlotFunction(FillableSlot slot, ISelectableElement element, IPanel? parentPanel, UIRect parent) =>
        slotFunctions.Value.Select(factory => factory.Create(slot, element, parentPanel, parent)).FirstOrDefault(static function => function != null);

    /// <summary>The tab on which the player finds such an element; null if there is none.</summary>
    public NavigablePanelScriptable? GetLocationInFlow(ISelectableElement element) => element switch
    {
        SelectableLootWrapper => panels.Home,
        SelectableAlienWrapper or SelectableCharacterWrapper => panels.Team,
        _ => null,
    };

    /// <summary>Creates the labels on the element's picture; null if its kind has none.</summary>
    public ISelectionButtonInfo? CreateSelectionButtonInfo(
        ISelectableElement element, UIRect parent, bool highRes) => element switch
        {
            IAlienTypeProvider type => selectionButtonInfoFactoryWeapon.Create((ITierProvider)element, (ILevelProvider)element, type, parent),
            ITimerProvider timer => selectionButtonInfoFactoryloot.Create(timer, parent, highRes),
            // The large figure has a name tag of its own.
            SelectableCharacterWrapper hero => selectionButtonInfoFactoryCharacter.Create(highRes ? "" : hero.LocalizedName, highRes ? 0 : hero.CurrentTier, parent),
            _ => null,
        };

    /// <summary>Creates the labels for an item that the player doesn't own. The providers supply its stars, level, type and time.</summary>
    public ISelectionButtonInfo? CreateSelectionButtonInfo(
        IUIItemResource resource, ITierProvider tier, ILevelProvider level, IAlienTypeProvider type, ITimerProvider? timer, UIRect parent) => resource switch
        {
            IAlienBase => selectionButtonInfoFactoryWeapon.Create(tier, level, type, parent),
            ILootBase when timer != null => selectionButtonInfoFactoryloot.Create(timer, parent, highRes: true),
            // The preview card shows the name itself.
            ICharacterBase => selectionButtonInfoFactoryCharacter.Create(name: "", tier.CurrentTier, parent),
            _ => null,
        };

    IFillableSlotAvatar? CreateLargeAvatar(ISelectableElement element, UIRect parent, CameraDepthSorterCanvas? depthHandler) =>
        element is SelectableLootWrapper { LootInstance.LootBase: var crystal } ? CreateLootAvatar(crystal, parent, depthHandler) : CreateSkeletonAvatar(element, parent);

    static WeakAssetReference? BadgeOf(ISelectableElement element) => element is SelectableAlienWrapper { AlienInstance: var alien }
        ? alien.Representation.AlienBase.GetArchetypeBadge(alien.Progress.ArchetypeId.Current!) : null;
}
