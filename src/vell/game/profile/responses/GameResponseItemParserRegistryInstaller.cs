/*
 * Builds the registry that maps the keys of a response to the parsers for their items, then binds
 * it for injection along with the parser interface. The kind of parser has to match the data under
 * the key: a list of objects, a list of strings, a string list that makes one item, or a single
 * object. Many keys are the names under which request items are written, such as levelUpAliens and
 * mapReset. Moving a RegisterParser call changes the order in which changes reach the inventory.
 */
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Registers the parsers for the response to a profile change. Its items are applied in this order.</summary>
public sealed class GameResponseItemParserRegistryInstaller(Instantiator instantiator) : Installer
{
    public override void InstallBindings()
    {
        var registry = new OrderedParserRegistry<IGameProfileModResponseItem>();
        // An added currency carries the new total and not just the gain, so if two items name the
        // same currency, the one applied later decides the amount.
        registry.RegisterParser("addedCurrency", ObjectsOf<ProfileResponseItemAddCurrency>());
        registry.RegisterParser("removedCurrency", ObjectsOf<ProfileResponseItemRemoveCurrency>());
        // New heroes come before the changes to tier, energy, boosts and level, so a hero that
        // arrives in this response is already in the inventory when those are applied.
        registry.RegisterParser("addedCharacters", ObjectsOf<ProfileResponseItemAddCharacter>());
        registry.RegisterParser("removedCharacters", TextsOf<ProfileResponseItemRemoveCharacter>());
        registry.RegisterParser("tierUpCharacters", ObjectsOf<ProfileResponseItemTierUpCharacter>());
        registry.RegisterParser("setCharacterEnergy", ObjectsOf<ProfileResponseItemSetCharacterEnergy>());
        registry.RegisterParser("levelUpCharacterBoosts", ObjectsOf<ProfileResponseItemLevelUpCharacterBoost>());
        registry.RegisterParser("addedAliens", ObjectsOf<ProfileResponseItemAddAlien>());
        registry.RegisterParser("removedAliens", TextsOf<ProfileResponseItemRemoveAlien>());
        registry.RegisterParser("tierUpAliens", ObjectsOf<ProfileResponseItemTierUpAlien>());
        registry.RegisterParser("levelUpAliens", ObjectsOf<ProfileResponseItemLevelUpAlien>());
        // Both this item and levelUpAliens set an alien's total experience. If levelUpAliens says
        // 120 and this says 150, the alien ends up with 150, because this one is applied later.
        registry.RegisterParser("alienXPs", ObjectsOf<ProfileResponseItemAddAlienXP>());
        registry.RegisterParser("addedLootBoxes", ObjectsOf<ProfileResponseItemAddLootBox>());
        registry.RegisterParser("removedLootBoxes", TextsOf<ProfileResponseItemRemoveLootBox>());
        // The whole list of ids makes one item, not one item for each id.
        registry.RegisterParser(
            "characterLoadout", new ProfileResponseStringListItemParser<ProfileResponseItemEquipCharacter>(instantiator));
        registry.RegisterParser("alienLoadout", new ProfileResponseStringListItemParser<ProfileResponseItemEquipAlien>(instantiator));
        // The response has an object here, though the request sends only the id as a string.
        registry.RegisterParser(
            "startLootBoxUnlocking", new ProfileResponseObjectItemParser<ProfileResponseItemStartUnlockingLootBox>(instantiator));
        registry.RegisterParser("reduceLootBoxTimer", ObjectsOf<ProfileResponseItemReduceLootBoxTimer>());
        registry.RegisterParser("mapEncounterResults", ObjectsOf<ProfileResponseItemMapNodeEncounterResult>());
        registry.RegisterParser("mapReset", ObjectsOf<ProfileResponseItemMapReset>());
        registry.RegisterParser("setKeyValues", ObjectsOf<ProfileResponseItemSetKeyValue>());
        registry.RegisterParser("removeKeyValues", TextsOf<ProfileResponseItemRemoveKeyValue>());
        registry.RegisterParser("setUserTags", TextsOf<ProfileResponseItemSetUserTag>());
        registry.RegisterParser("removeUserTags", TextsOf<ProfileResponseItemRemoveUserTag>());
        // Created items come before updated ones, so an update can refer to an item from the same
        // response.
        registry.RegisterParser("createdCustomItem", ObjectsOf<ProfileResponseItemCreateCustomItem>());
        registry.RegisterParser("updatedCustomItem", ObjectsOf<ProfileResponseItemUpdateCustomItem>());
        registry.RegisterParser("removedCustomItem", ObjectsOf<ProfileResponseItemRemoveCustomItem>());
        registry.RegisterParser("redeemCodes", ObjectsOf<ProfileResponseItemRedeemCode>());
        registry.RegisterParser("setBirthDate", new ProfileResponseObjectItemParser<ProfileResponseItemSetUserBirthDate>(instantiator));
        registry.RegisterParser("levelUpCharacters", ObjectsOf<ProfileResponseItemLevelUpCharacter>());

        Container.Bind<OrderedParserRegistry<IGameProfileModResponseItem>>().ToInstance(registry);
        Container.Bind<IOrderedProfileResponseItemsParser<IGameProfileModResponseItem>>()
            .To<OrderedParser<IGameProfileModResponseItem>>().Single();
    }

    /// <summary>
    /// The parser gets the instantiator because item classes take services such as Inventory in
    /// their constructors.
    /// </summary>
    ProfileResponseArrayOfObjectItemsParser<T> ObjectsOf<T>() where T : class, IGameProfileModResponseItem, IProfileResponseDataContainerItem =>
        new(instantiator);

    ProfileResponseArrayOfStringItemsParser<T> TextsOf<T>() where T : class, IGameProfileModResponseItem, IProfileResponseStringItem =>
        new(instantiator);
}
