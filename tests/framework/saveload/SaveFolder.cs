using Vell.Framework.Data;
using Vell.Framework.SaveLoad;

namespace Vell.Framework.Tests.SaveLoad;

/// <summary>A folder with save files that a test can open any number of times. A temporary one, unless its path is given.</summary>
sealed class SaveFolder : IDisposable
{
    readonly bool isOwn;

    public SaveFolder(string? path = null)
    {
        isOwn = path == null;
        FolderPath = path ?? Directory.CreateTempSubdirectory("vell-save-").FullName;
    }

    public string FolderPath { get; }
    public string Main => Path.Combine(FolderPath, "save.dat");
    public string FirstBackup => Main + ".bk1";
    public string SecondBackup => Main + ".bk2";
    public IEnumerable<string> DamagedFiles => Directory.GetFiles(FolderPath, "*.damaged-*");

    /// <summary>Loads the save as a newly started program would.</summary>
    public DeferrablePersistentDataContainer Open()
    {
        var config = new Files(Main, SaveKeyFile.ReadOrCreate(Path.Combine(FolderPath, "save.key")));
        var manager = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(config), config);
        var container = new DeferrablePersistentDataContainer(config.SaveFilePath, new DataContainerCustomByteBufferSerializer(), manager);
        container.Load();
        return container;
    }

    public int Load() => Open().GetIntValue("number");

    public void Save(DeferrablePersistentDataContainer container, int number)
    {
        container.SetValue("number", number);
        Complete();
    }

    public void Complete() => RedundantSaveFileManager.CompleteWrites(Main);

    /// <summary>Makes the stored files older, so that the next save keeps a backup.</summary>
    public void Age()
    {
        foreach (string file in new[] { Main, FirstBackup, SecondBackup }.Where(File.Exists))
            File.SetLastWriteTimeUtc(file, File.GetLastWriteTimeUtc(file).AddSeconds(-6));
    }

    public void Dispose()
    {
        if (isOwn) Directory.Delete(FolderPath, recursive: true);
    }

    sealed record Files(string SaveFilePath, byte[] EncryptionKey) : ISaveStackConfigMapper
    {
        public string SaveFileTemporaryExtension => "tmp";
        public string SaveFileBackupExtension => "bk1";
        public string SaveFileBackupExtensionSecondary => "bk2";
    }
}
