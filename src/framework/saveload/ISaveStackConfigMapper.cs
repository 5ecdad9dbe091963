namespace Vell.Framework.SaveLoad;

/// <summary>What is appended to the save file's name, behind a point, for the files beside it.</summary>
public interface IRedundantSaveConfigMapper
{
    string SaveFileTemporaryExtension { get; }
    string SaveFileBackupExtension { get; }
    string SaveFileBackupExtensionSecondary { get; }
}

/// <summary>Where the save file is and the key it is encrypted with.</summary>
public interface ISaveStackConfigMapper : IRedundantSaveConfigMapper
{
    /// <summary>The 16 bytes of this installation's key.</summary>
    byte[] EncryptionKey { get; }
    string SaveFilePath { get; }
}
