using System.Security.Cryptography;

namespace Vell.Framework.SaveLoad;

/// <summary>
/// Stores the random encryption key of this installation. Saves can't be read without it, so there are two copies with checksums, and a missing
/// or corrupt one is restored from the other.
/// </summary>
public static class SaveKeyFile
{
    const int KeyLength = 16;

    public static byte[] ReadOrCreate(string path)
    {
        string copy = path + ".copy";
        byte[]? key;
        try
        {
            key = Read(path);
        }
        catch (Exception error) when (DurableFile.IsAccessError(error))
        {
            key = Read(copy);
            if (key == null) throw;
            return key;
        }
        if (key == null)
        {
            Create(path, Read(copy) ?? RandomNumberGenerator.GetBytes(KeyLength));
            // Another process that started at the same moment may have created the file first. Its key is the valid one.
            key = Read(path) ?? throw new IOException($"The encryption key can't be stored in '{path}'");
        }
        KeepCopy(copy, key);
        return key;
    }

    static void KeepCopy(string copy, byte[] key)
    {
        try
        {
            if (Read(copy) == null) Create(copy, key);
        }
        catch (Exception error) when (DurableFile.IsAccessError(error))
        {
            Log.Current.Warning($"SAVE: The copy of the encryption key can't be stored: {error.Message}");
        }
    }

    /// <summary>
    /// Returns null if the file is missing or corrupt, and renames a corrupt file. Throws if the file can't be opened at the moment, because its
    /// key is still valid and must not be replaced.
    /// </summary>
    static byte[]? Read(string path)
    {
        if (!File.Exists(path)) return null;
        if (new FileInfo(path).Length == KeyLength + SHA256.HashSizeInBytes)
        {
            byte[] bytes = File.ReadAllBytes(path);
            byte[] key = bytes[..KeyLength];
            if (SHA256.HashData(key).AsSpan().SequenceEqual(bytes.AsSpan(KeyLength))) return key;
        }
        File.Move(path, path + ".damaged", overwrite: true);
        return null;
    }

    static void Create(string path, byte[] key)
    {
        string temporary = $"{path}.{Environment.ProcessId}.tmp";
        DurableFile.Write(temporary, [.. key, .. SHA256.HashData(key)]);
        try
        {
            File.Move(temporary, path, overwrite: false);
        }
        catch (IOException) when (File.Exists(path))
        {
            File.Delete(temporary);
        }
    }
}
