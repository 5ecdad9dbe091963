/*
 * Registers the rig factory, the database, and the endpoint, resource and asset retrieval services
 * in one container, and adds the localization bindings through a nested installer.
 */
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.Arena;

/// <summary>Binds what is needed to show the models of aliens outside of fights.</summary>
public sealed class TorkPhotoOpsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TorkAnimationRig.Factory>().Single();
        Container.Bind<VellScriptableDatabase>().Single();
        Container.Bind<IOnlineEndpointCollection>().To<VellOnlineEndpointCollection>().Single();
        // Marked eager, like the retrieval service below, so that neither waits for a first
        // request.
        Container.Bind<ResourcesService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single().Eager();
        Container.Install<LocalizationMappingInstaller>();
    }
}
