using Vell.Framework.Data;
using Vell.Framework.SaveLoad;

namespace Vell.Framework.Tests.SaveLoad;

/// <summary>A folder with save files that a test can open any number of times. A temporary one, unless its path is given.</summary>
sealed class SaveFolder : IDisposable
{
    readonly bool isTemporary;

    public SaveFolder(string? path = null)
    {
        isTemporary = path == null;
        FolderPath = path ?? Directory.CreateTempSubdirectory("vell-save-").FullName;
    }

    public string FolderPath { get; }
    public string Main => Path.Combine(FolderPath, "save.dat");
    public string FirstBackup => Main + ".bk1";
    public string SecondBackup => Main + ".bk2";

    /// <summary>Corrupt files, which are renamed instead of being deleted.</summary>
    public IEnumerable<string> DamagedFiles => Directory.GetFiles(FolderPath, "*.damaged-*");

    /// <summary>Loads the save as a newly started program would.</summary>
    public DeferrablePersistentDataContainer Open()
    {
        var config = new SaveConfig(Main, SaveKeyFile.ReadOrCreate(Path.Combine(FolderPath, "save.key")));
        var manager = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(config), config);
        var container = new DeferrablePersistentDataContainer(config.SaveFilePath, new DataContainerCustomByteBufferSerializer(), manager);
        container.Load();
        return container;
    }

    /// <summary>Returns the number of the save that is loaded.</summary>
    public int Load() => Open().GetIntValue("number");

    public void Save(DeferrablePersistentDataContainer container, int number)
    {
        container.SetValue("number", number);
        Complete();
    }

    /// <summary>Waits until everything is written.</summary>
    public void Complete() => RedundantSaveFileManager.CompleteWrites(Main);

    /// <summary>Makes the stored files 6 seconds older. The next save then keeps a backup, which happens at most every 5 seconds.</summary>
    public void Age()
    {
        foreach (string file in new[] { Main, FirstBackup, SecondBackup }.Where(File.Exists))
            File.SetLastWriteTimeUtc(file, File.GetLastWriteTimeUtc(file).AddSeconds(-6));
    }

    public void Dispose()
    {
        if (isTemporary) Directory.Delete(FolderPath, recursive: true);
    }

    sealed record SaveConfig(string SaveFilePath, byte[] EncryptionKey) : ISaveStackConfigMapper
    {
        public string SaveFileTemporaryExtension => "tmp";
        public string SaveFileBackupExtension => "bk1";
        public string SaveFileBackupExtensionSecondary => "bk2";
    }
}
