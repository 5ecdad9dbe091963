using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>The game-wide services that the menu, the map and the battle share.</summary>
public sealed class VellBootstrapInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<ContrainResolutionByAspectRatioConfig>()
            .ToInstance(new(1125, 2202, ContrainResolutionByAspectRatioConfig.MaxAspectRatioConstrainMode.Height));
        Container.Bind<UISoundManager>().ToComponentOfTemplate("Prefabs/UI/UISounds").Single().Eager();
        Container.Install<CharacterInstanceRecipeFactoryInstaller>();
        Container.Install<CombatCharacterInstanceRecipeFactoryInstaller>();
        Container.Install<WeaponInstanceRecipeFactoryInstaller>();
        Container.Install<AlienInstanceRecipeFactoryInstaller>();
        Container.Bind<SceneDatabase>().Single().Eager();
        Container.Bind<VellNavigablePanelDatabase>().Single().Eager();
        Container.Bind<LocalizedDialogGenerator>().ToMethod(static made => new(made.Container.Resolve<LocalizationService>())).Single();
        Container.Bind<IVersionPathProvider>().To<VersionTextPathProvider>().Single().Eager();
        Container.Bind<CameraIdentifierService.IdentifierConfig>()
            .ToGetter<UICamera>(static ui => new CameraIdentifierService.IdentifierConfig { Camera = ui.Camera });

        Container.Bind<PendingMenuManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<BackButtonController>().ToNewComponentOnNewObject().Single();
        Container.Bind<ITierProvider>().FromParents();
        Container.Bind<ISelectableElementProvider>().FromParents();
        Container.Bind<EnergyMeterService>().ToNewComponentOnNewObject().Single();
        Container.Bind<VellScriptableDatabase>().Single().Eager();
        Container.Bind<BoostDescriptionService>().Single();
        foreach (var type in Enum.GetValues<CurrencyType>())
            Container.Bind<VirtualCurrencyDescriptionService.Config>().ToInstance(new() { Id = type.ToString(), Priority = (int)type });
        Container.Bind<VirtualCurrencyDescriptionService>().Single();
        Container.Bind<Inventory>().AndInterfaces().Single();
        Container.Bind<Inventory>().Id("temp").ToAlias<Inventory>();
        Container.Bind<LootManager>().Single().Eager();
        Container.Bind<CharacterStats.Factory>().Single();
        Container.Bind<AlienStats.Factory>().Single();
        Container.Bind<AlienPoints.Factory>().Single();
        Container.Bind<StartingProfileScriptable>().ToAsset("ScriptableObjects/Inventory/StartingInventoryProfile").Single();
        Container.Bind<InventoryLootHelper>().Single();
        Container.Bind<PendingEncounterManager>().Single();
        Container.Bind<SparringBattles>().Single();
        Container.Bind<EncounterFactoryDefault>().Single();
        Container.Bind<NodeRewardGenerator>().Single();
        Container.Bind<QuickPlaySettingsScriptable>().ToAsset("ScriptableObjects/PlayQuickPlay/QuickPlaySettings").Single();
        Container.Bind<PreferenceManager>().Single().Eager();

        Container.Bind<AudioManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<ResourcesService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single().Eager();
        Container.Bind<TeamDifficultyHelper>().Single();
        Container.Bind<InventoryCharacterCreator>().Single();
        Container.Bind<InventoryAlienCreator>().Single();
        Container.Bind<InventoryLootBoxCreator>().Single();
        Container.Bind<FrameRateManager>().AndInterfaces().Single().Eager();
        // Somebody has to write the speed of time from the start.
        Container.Bind<TimeDilationManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IPauseGameService>().ToAlias<TimeDilationManager>();
        Container.Bind<FrameTimeSlicer>().ToNewComponentOnNewObject().Single();
        Container.Bind<GameConstantsScriptable>().ToAsset("GameConstants").Single();
    }
}
