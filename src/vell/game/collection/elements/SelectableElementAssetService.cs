using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Knows which pieces of a screen suit an element.</summary>
public sealed class SelectableElementAssetService(
    FillableSlotAvatarSprite.Factory fillableAvatarFactorySprite, SelectionButtonInfoAlien.Factory selectionButtonInfoFactoryWeapon,
    SelectionButtonInfoCharacter.Factory selectionButtonInfoFactoryCharacter, SelectionButtonInfoLoot.Factory selectionButtonInfoFactoryloot,
    FillableSlotAvatarSkeleton.Factory skeletonFactory, FillableSlotAvatarTemplate.Factory fillableAvatarFactoryTemplate,
    Lazy<IReadOnlyList<IInfoPanelFactory>> infoPanels, Lazy<IReadOnlyList<IFocusPanelFactory>> focusPanels,
    Lazy<IReadOnlyList<IFillableSlotFunctionFactory>> slotFunctions, VellNavigablePanelDatabase panels)
{
    /// <summary>The element's small picture, where an alien looks as its form does, or the large one: the living figure, or the whole crystal.</summary>
    public IFillableSlotAvatar CreateAvatar(ISelectableElement element, UIRect parent, CameraDepthSorterCanvas? depthHandler = null, bool highRes = false) =>
        (highRes ? CreateLargeAvatar(element, parent, depthHandler) : null)
        ?? fillableAvatarFactorySprite.Create(BadgeOf(element) ?? element.LowResAsset, parent, sizeByMinWidthOrHeight: true);

    /// <summary>The small picture of something that nobody owns yet.</summary>
    public IFillableSlotAvatar CreateAvatar(IUIItemResource resource, UIRect parent) =>
        fillableAvatarFactorySprite.Create(resource.SimpleWeakAsset, parent, sizeByMinWidthOrHeight: true);

    /// <summary>The living figure of an alien or hero; null: the element is none.</summary>
    public FillableSlotAvatarSkeleton? CreateSkeletonAvatar(ISelectableElement element, UIRect parent) => element switch
    {
        SelectableAlienWrapper { SkeletonUIAsset: var figure } =>
            skeletonFactory.Create(figure.SkeletonData, figure.SkeletonZoom, figure.SkeletonOffset, parent),
        SelectableCharacterWrapper hero => skeletonFactory.Create(hero.HighResAsset, hero.SpriteHighResZoom, hero.SpriteHighResOffset, parent),
        _ => null,
    };

    /// <summary>The same for somebody whom nobody owns yet.</summary>
    public FillableSlotAvatarSkeleton? CreateSkeletonAvatar(IUIItemResource resource, UIRect parent) => resource switch
    {
        IAlienBase { AlienSkeletonUIAsset: var figure } => skeletonFactory.Create(figure.SkeletonData, figure.SkeletonZoom, figure.SkeletonOffset, parent),
        ICharacterBase hero => skeletonFactory.Create(hero.ComplexWeakAsset, hero.HighResSpriteZoom, hero.HighResSpriteOffset, parent),
        _ => null,
    };

    /// <summary>The large art of a crystal.</summary>
    public FillableSlotAvatarTemplate CreateLootAvatar(ILootBase lootBase, UIRect parent, CameraDepthSorterCanvas? depthHandler) =>
        fillableAvatarFactoryTemplate.Create(lootBase.ComplexWeakAsset, parent, depthHandler);

    /// <summary>The page that tells everything about the element. Null: there is none for its kind, or not in this scene.</summary>
    public IDepthPanel? CreateInfoPanel(ISelectableElement element, Action onClose) =>
        infoPanels.Value.Select(factory => factory.Create(onClose, element)).FirstOrDefault(static made => made != null);

    /// <summary>What the focus area says about the element. Null: there is nothing for its kind, or not in this scene.</summary>
    public IFocusInfoPanel? CreateFocusInfoPanel(ISelectableElement element, FocusComp focusComp) =>
        focusPanels.Value.Select(factory => factory.Create(focusComp, element)).FirstOrDefault(static made => made != null);

    /// <summary>Null: nothing can be done with such an element at its place.</summary>
    public IFillableSlotFunction? CreateFillableSlotFunction(FillableSlot slot, ISelectableElement element, IPanel? parentPanel, UIRect parent) =>
        slotFunctions.Value.Select(factory => factory.Create(slot, element, parentPanel, parent)).FirstOrDefault(static made => made != null);

    /// <summary>The tab where the player finds such an element.</summary>
    public NavigablePanelScriptable? GetLocationInFlow(ISelectableElement element) => element switch
    {
        SelectableLootWrapper => panels.Home,
        SelectableAlienWrapper or SelectableCharacterWrapper => panels.Team,
        _ => null,
    };

    /// <summary>Null: nothing is to be told about elements of this kind.</summary>
    public ISelectionButtonInfo? CreateSelectionButtonInfo(
        ISelectableElement element, UIRect parent, bool highRes) => element switch
        {
            IAlienTypeProvider type => selectionButtonInfoFactoryWeapon.Create((ITierProvider)element, (ILevelProvider)element, type, parent),
            ITimerProvider timer => selectionButtonInfoFactoryloot.Create(timer, parent, highRes),
            // The large figure has a name tag of its own.
            SelectableCharacterWrapper hero => selectionButtonInfoFactoryCharacter.Create(highRes ? "" : hero.LocalizedName, highRes ? 0 : hero.CurrentTier, parent),
            _ => null,
        };

    /// <summary>The same for something that nobody owns yet; stars, level and time are told by others.</summary>
    public ISelectionButtonInfo? CreateSelectionButtonInfo(
        IUIItemResource resource, ITierProvider tier, ILevelProvider level, IAlienTypeProvider type, ITimerProvider? timer, UIRect parent) => resource switch
        {
            IAlienBase => selectionButtonInfoFactoryWeapon.Create(tier, level, type, parent),
            ILootBase when timer != null => selectionButtonInfoFactoryloot.Create(timer, parent, highRes: true),
            ICharacterBase => selectionButtonInfoFactoryCharacter.Create("", tier.CurrentTier, parent),
            _ => null,
        };

    IFillableSlotAvatar? CreateLargeAvatar(ISelectableElement element, UIRect parent, CameraDepthSorterCanvas? depthHandler) =>
        element is SelectableLootWrapper { LootInstance.LootBase: var box } ? CreateLootAvatar(box, parent, depthHandler) : CreateSkeletonAvatar(element, parent);

    static WeakAssetReference? BadgeOf(ISelectableElement element) => element is SelectableAlienWrapper { AlienInstance: var alien }
        ? alien.Representation.AlienBase.GetArchetypeBadge(alien.Progress.ArchetypeId.Current!) : null;
}
