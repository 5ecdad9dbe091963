using Vell.Framework.SaveLoad;

namespace Vell.Game.Services;

/// <summary>The paths of the save files, "save.dat" and its companions, and their key, which is stored beside them.</summary>
public sealed class VellSaveStackConfigMapper(string dataFolder) : ISaveStackConfigMapper
{
    const string kSaveFileName = "save.dat";
    const string KeyFileName = "save.key";

    byte[]? key;

    public byte[] EncryptionKey => key ??= SaveKeyFile.ReadOrCreate(Path.Combine(dataFolder, KeyFileName));
    public string SaveFilePath { get; } = Path.Combine(dataFolder, kSaveFileName);
    public string SaveFileTemporaryExtension => "tmp";
    public string SaveFileBackupExtension => "bk1";
    public string SaveFileBackupExtensionSecondary => "bk2";
}
