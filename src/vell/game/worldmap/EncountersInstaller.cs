/*
 * Registers the services for encounters, galaxy progress, quick play and hero mode, each as one
 * instance that all users share.
 */
namespace Vell.Game.WorldMap;

/// <summary>Binds the services that set up the next battle and determine its rewards.</summary>
public sealed class EncountersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<PendingEncounterManager>().Single();
        Container.Bind<PendingGalaxyManager>().Single();
        Container.Bind<EncounterFactoryDefault>().Single();
        Container.Bind<EncounterFactoryWorldMap>().Single();
        Container.Bind<EncounterFactoryQuickPlay>().Single();
        Container.Bind<WorldMapEncounterHandler>().Single();
        Container.Bind<VellGalaxyMapDatabase>().Single();
        Container.Bind<WorldMapProgressManager>().Single();
        Container.Bind<NodeRewardGenerator>().Single();
        Container.Bind<GalaxyPrizes>().Single();
        // These settings come from an asset, so the path has to change along with the asset's
        // location.
        Container.Bind<QuickPlaySettingsScriptable>().ToAsset("ScriptableObjects/PlayQuickPlay/QuickPlaySettings").Single();
        Container.Bind<QuickPlayManager>().Single();
        Container.Bind<VellHeroModeManager>().Single();
        // Bound as a component, so it gets a new object to live on.
        Container.Bind<VellHeroModeScheduler>().ToNewComponentOnNewObject().Single();
    }
}
