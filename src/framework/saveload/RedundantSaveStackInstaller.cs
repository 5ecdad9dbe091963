using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>Binds the data container of the save file as a single instance, which is loaded when it is first resolved.</summary>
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
