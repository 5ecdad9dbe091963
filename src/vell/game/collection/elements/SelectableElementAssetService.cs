namespace Vell.Game.Collection;

/// <summary>Knows which pieces of a screen suit an element.</summary>
public sealed class SelectableElementAssetService(
    FillableSlotAvatarSprite.Factory fillableAvatarFactorySprite, SelectionButtonInfoAlien.Factory selectionButtonInfoFactoryWeapon,
    SelectionButtonInfoCharacter.Factory selectionButtonInfoFactoryCharacter, SelectionButtonInfoLoot.Factory selectionButtonInfoFactoryloot)
{
    /// <summary>The element's small picture.</summary>
    public IFillableSlotAvatar CreateAvatar(ISelectableElement element, UIRect parent) =>
        fillableAvatarFactorySprite.Create(element.LowResAsset, parent, sizeByMinWidthOrHeight: true);

    /// <summary>Null: nothing is to be told about elements of this kind.</summary>
    public ISelectionButtonInfo? CreateSelectionButtonInfo(
        ISelectableElement element, UIRect parent, CameraDepthSorterCanvas? depthHandler, bool highRes) => element switch
        {
            IAlienTypeProvider type => selectionButtonInfoFactoryWeapon.Create((ITierProvider)element, (ILevelProvider)element, type, parent, depthHandler),
            ITimerProvider timer => selectionButtonInfoFactoryloot.Create(timer, parent, depthHandler, highRes),
            IEnergyReadingSource energy => selectionButtonInfoFactoryCharacter.Create(
                (ITierProvider)element, (ILevelProvider)element, energy, parent, depthHandler, highRes),
            _ => null,
        };
}
