/*
 * Links the name of each profile section to a parser that creates retrieval items of one type,
 * then binds the registry and the parser that works with it. The kind of parser follows the shape
 * of the section: many objects, one object, many strings or a single string.
 */
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Registers the parsers for a complete profile, in the order in which its parts are read.</summary>
public sealed class GameRetrievalItemParserRegistryInstaller(Instantiator instantiator) : Installer
{
    public override void InstallBindings()
    {
        var registry = new OrderedParserRegistry<IGameProfileRetrievalItem>();
        // Owned characters, aliens and loot boxes are registered before the equipped ones, which
        // refer to them only by instance ID.
        registry.RegisterParser("currencies", ObjectsOf<ProfileRetrievalItemCurrency>());
        registry.RegisterParser("characters", ObjectsOf<ProfileRetrievalItemCharacter>());
        registry.RegisterParser("aliens", ObjectsOf<ProfileRetrievalItemAlien>());
        registry.RegisterParser("lootBoxes", ObjectsOf<ProfileRetrievalItemLootBox>());
        // The whole list of IDs becomes a single item, unlike userTags below, where each string
        // becomes its own item.
        registry.RegisterParser(
            "equippedCharacters", new ProfileResponseStringListItemParser<ProfileRetrievalItemEquippedCharacters>(instantiator));
        registry.RegisterParser("equippedAliens", new ProfileResponseStringListItemParser<ProfileRetrievalItemEquippedAliens>(instantiator));
        registry.RegisterParser("equippedLootBox", new ProfileResponseStringItemParser<ProfileRetrievalItemEquippedLootBox>(instantiator));
        registry.RegisterParser("mapProgress", ObjectsOf<ProfileRetrievalItemMapProgress>());
        registry.RegisterParser("birthDate", new ProfileResponseObjectItemParser<ProfileRetrievalItemUserBirthDate>(instantiator));
        registry.RegisterParser("customItems", ObjectsOf<ProfileRetrievalItemCustomItem>());
        registry.RegisterParser("userTags", new ProfileResponseArrayOfStringItemsParser<ProfileRetrievalItemUserTag>(instantiator));
        // Read as one object, so the whole store arrives in a single item.
        registry.RegisterParser("customDataStore", new ProfileResponseObjectItemParser<ProfileRetrievalItemKeyValueCollection>(instantiator));

        // Bound as a finished instance, so users of the registry get the one filled above.
        Container.Bind<OrderedParserRegistry<IGameProfileRetrievalItem>>().ToInstance(registry);
        Container.Bind<IOrderedProfileResponseItemsParser<IGameProfileRetrievalItem>>().To<OrderedParser<IGameProfileRetrievalItem>>().Single();
    }

    ProfileResponseArrayOfObjectItemsParser<T> ObjectsOf<T>() where T : class, IGameProfileRetrievalItem, IProfileResponseDataContainerItem =>
        new(instantiator);
}
