using Vell.Framework.SaveLoad;

namespace Vell.Game.Services;

/// <summary>
/// Binds everything that saving needs. Must only be installed once in a running game, because two save managers would overwrite each other's file.
/// </summary>
public sealed class SaveManagerInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ISaveStackConfigMapper>().ToInstance(new VellSaveStackConfigMapper(World.Current.Device.DataFolder));
        Container.Install<RedundantSaveStackInstaller>();
        Container.Bind<VellSaveManager>().AndInterfaces().Single().Eager();
    }
}
