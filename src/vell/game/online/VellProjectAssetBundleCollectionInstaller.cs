using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>
/// For tools that look for content without running the game. Binds all server environments, and the folder of the content that ships with the game.
/// </summary>
public sealed class VellProjectAssetBundleCollectionInstaller : Installer
{
    public const string StreamingAssetBundlesDirectory = "AssetBundles";

    public override void InstallBindings()
    {
        Container.Bind<IOnlineEndpointCollection>().To<VellOnlineEndpointCollection>().Single();
        Container.Bind<BuiltInContentSubfolder>().ToInstance(new(StreamingAssetBundlesDirectory));
    }
}
