/*
 * Registers the building blocks of slots and lists in one pass: avatar factories, wrapper and slot
 * factories, sortings and selection buttons. The method only declares bindings and asks for no
 * instance itself. Each class is bound under its own type, apart from the sprite factory, which is
 * tied to a generator.
 */
namespace Vell.Game.Collection;

/// <summary>Binds the UI that shows heroes, aliens and crystals, for every scene in which the player meets them.</summary>
public sealed class CollectionInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindFactory<SpriteContentFactory>().To<SpriteGenerator>();
        // The constructor of this factory warms the pool with four figures, so each further
        // instance would make four more. Single keeps it to one.
        Container.Bind<FillableSlotAvatarSkeleton.Factory>().Single();
        Container.Bind<FillableSlotAvatarSprite.Factory>().Single();
        Container.Bind<FillableSlotAvatarTemplate.Factory>().Single();
        Container.Bind<SelectableElementAssetService>().Single();
        Container.BindFactory<SelectableAlienWrapperFactory>();
        Container.BindFactory<SelectableCharacterWrapperFactory>();
        Container.BindFactory<SelectableWeaponWrapperFactory>();
        Container.BindFactory<SelectableCrystalWrapperFactory>();
        Container.BindFactory<UIAlienSlotFactory>();
        Container.BindFactory<UICharacterSlotFactory>();
        Container.BindFactory<UICrystalSlotFactory>();
        Container.BindFactory<UIWeaponSlotFactory>();
        Container.Bind<InventoryUI>().Single();
        // The sortings have no shared contract here: a consumer asks for each by its concrete
        // type, so binding another one doesn't by itself offer it anywhere.
        Container.Bind<SelectionSortingByStarRating>().Single();
        Container.Bind<SelectionSortingByLevel>().Single();
        Container.Bind<SelectionSortingByEquipped>().Single();
        Container.Bind<SelectionSortingByNew>().Single();
        Container.Bind<SelectionSortingByColour>().Single();
        Container.Bind<SelectionSortingByTorkType>().Single();
        Container.Bind<SelectionSortingByTimer>().Single();
        Container.Bind<SelectionSortingByName>().Single();
        Container.Bind<SelectionSortingByHighestTierAndDropRate>().Single();
        Container.Bind<SelectionButton.Factory>().Single();
        Container.Bind<SelectionButtonInfoCharacter.Factory>().Single();
        Container.Bind<SelectionButtonInfoLoot.Factory>().Single();
        Container.Bind<SelectionButtonInfoAlien.Factory>().Single();
    }
}
