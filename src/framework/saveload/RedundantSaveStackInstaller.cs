using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>Binds the one container that is the save file; it is loaded when it is first asked for.</summary>
public sealed class RedundantSaveStackInstaller(ISaveStackConfigMapper configMapper) : Installer
{
    public override void InstallBindings() => Container.Bind<DeferrablePersistentDataContainer>().ToMethod(_ => Load()).Single();

    DeferrablePersistentDataContainer Load()
    {
        var saveManager = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(configMapper), configMapper);
        var container = new DeferrablePersistentDataContainer(
            configMapper.SaveFilePath, new DataContainerCustomByteBufferSerializer(), saveManager);
        container.Load();
        return container;
    }
}
