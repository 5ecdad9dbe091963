/*
 * Loads the templates of the shop's screens by path and registers them with the container,
 * together with the art, the HUD service and the texts for loading and connection problems.
 */
using R3;
using Vell.Framework.Localization;

namespace Vell.Game.Shop;

/// <summary>Binds the shop's screens, for scenes that have a controller for them.</summary>
public sealed class ShopScreensInstaller(World world, LocalizationHelper texts) : Installer
{
    public override void InstallBindings()
    {
        // Bound before the art installer is copied through the container, so that the copy can
        // receive it.
        Container.Bind<StandardShopArtInstaller.Config>().ToInstance(
            new(Text("loading_generic"), ConnectionErrorTitle: null, Text("store_internet_connection_problem")));
        Container.Instantiator.Copy<StandardShopArtInstaller>(ShopEntryTemplates.Art).InstallBindings();
        Container.Install<ShopInstaller>(Template(ShopPanelTemplates.Flow), Template(ShopPurchaseModal.Template));
        Container.Bind<IHudService>().To<GRBHudService>().Single();
        Container.BindFactory<ShopPanelDive.Factory>().ToContextOfTemplate(Template(ShopPanelTemplates.Dive));
    }

    SceneObject Template(string path) => world.Resources.Load<SceneObject>(path);
    /// <summary>
    /// Looks the text up once, during installation; the observable emits that value and completes.
    /// </summary>
    Observable<string> Text(string key) => Observable.Return(texts.GetLocalizedString(key, nameof(LocalizedTextCategory.menu)));
}
