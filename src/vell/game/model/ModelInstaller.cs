namespace Vell.Game.Model;

/// <summary>Binds the player's inventory, the database of everything that can be owned, and the recipes, stats and texts made from them.</summary>
public sealed class ModelInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GameConstantsScriptable>().ToAsset("GameConstants").Single();
        Container.Bind<VellScriptableDatabase>().Single();
        Container.Install<CharacterInstanceRecipeFactoryInstaller>();
        Container.Install<CombatCharacterInstanceRecipeFactoryInstaller>();
        Container.Install<WeaponInstanceRecipeFactoryInstaller>();
        Container.Install<AlienInstanceRecipeFactoryInstaller>();
        Container.Bind<CharacterStats.Factory>().Single();
        Container.Bind<AlienStats.Factory>().Single();
        Container.Bind<AlienPoints.Factory>().Single();
        Container.Bind<TeamDifficultyHelper>().Single();
        Container.Bind<BoostDescriptionService>().Single();
        var currencies = Enum.GetValues<CurrencyType>()
            .Select(static type => new VirtualCurrencyDescriptionService.Config { Id = type.ToString(), Priority = (int)type }).ToList();
        Container.Bind<VirtualCurrencyDescriptionService>().WithArguments(currencies).Single();

        Container.Bind<Inventory>().AndInterfaces().Single();
        // The same inventory under a second id, which no class of the game asks for at present.
        Container.Bind<Inventory>().Id("temp").ToAlias<Inventory>();
        Container.Bind<StartingProfileScriptable>().ToAsset("ScriptableObjects/Inventory/StartingInventoryProfile").Single();
        Container.Bind<InventoryCharacterCreator>().Single();
        Container.Bind<InventoryAlienCreator>().Single();
        Container.Bind<InventoryLootBoxCreator>().Single();
        Container.Bind<InventoryLootHelper>().Single();
        Container.Bind<LootManager>().Single();
    }
}
