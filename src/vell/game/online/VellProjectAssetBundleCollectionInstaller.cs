using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>For tools that look for content without the game: all servers, and the folder of what is shipped with it.</summary>
public sealed class VellProjectAssetBundleCollectionInstaller : Installer
{
    public const string StreamingAssetBundlesDirectory = "AssetBundles";

    public override void InstallBindings()
    {
        Container.Bind<IOnlineEndpointCollection>().To<VellOnlineEndpointCollection>().Single();
        Container.Bind<BuiltInContentSubfolder>().ToInstance(new(StreamingAssetBundlesDirectory));
    }
}
