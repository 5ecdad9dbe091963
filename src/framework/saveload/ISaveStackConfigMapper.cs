namespace Vell.Framework.SaveLoad;

/// <summary>The extensions of the additional files, which are appended to the save file's name after a dot.</summary>
public interface IRedundantSaveConfigMapper
{
    string SaveFileTemporaryExtension { get; }
    string SaveFileBackupExtension { get; }
    string SaveFileBackupExtensionSecondary { get; }
}

/// <summary>The path of the save file and its encryption key.</summary>
public interface ISaveStackConfigMapper : IRedundantSaveConfigMapper
{
    /// <summary>The key of this installation, 16 bytes.</summary>
    byte[] EncryptionKey { get; }
    string SaveFilePath { get; }
}
