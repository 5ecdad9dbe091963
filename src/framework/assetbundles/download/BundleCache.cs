namespace Vell.Framework.AssetBundles;

/// <summary>Stores the latest version of each downloaded bundle, and partial files of interrupted downloads.</summary>
public sealed class BundleCache(string folder)
{
    const string CompleteExtension = ".bundle", PartExtension = ".part";

    public bool Contains(string name, BundleHash hash) => File.Exists(PathOf(name, hash) + CompleteExtension);

    /// <summary>Returns null if the file is missing, unreadable or corrupted. A corrupted file is deleted.</summary>
    public byte[]? TryRead(string name, BundleHash hash)
    {
        string file = PathOf(name, hash) + CompleteExtension;
        if (!File.Exists(file)) return null;
        byte[]? content = null;
        // Meanwhile, another instance of the game may delete the file in favour of a newer version.
        IgnoreFileErrors(() => content = File.ReadAllBytes(file));
        if (content == null) return null;
        if (BundleHash.Of(content) != hash)
        {
            TryDelete(file);
            return null;
        }
        // Marks the file as recently used, for RemoveUnused.
        IgnoreFileErrors(() => File.SetLastWriteTimeUtc(file, DateTime.UtcNow));
        return content;
    }

    /// <summary>Opens the partial file to which the download is appended. No other process can write to it while it is open.</summary>
    public FileStream OpenPart(string name, BundleHash hash)
    {
        string path = PathOf(name, hash);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return Open(path + PartExtension);
        }
        catch (IOException)
        {
            // Another instance of the game is still writing to the file.
            return Open($"{path}.{Guid.NewGuid():N}{PartExtension}");
        }
        catch (UnauthorizedAccessException)
        {
            // If the game once ran with sudo, the folder may not be writable for the player. Uses a temporary file that isn't kept.
            return Open(Path.GetTempFileName(), FileOptions.DeleteOnClose);
        }

        static FileStream Open(string file, FileOptions options = default) =>
            new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 4096, FileOptions.Asynchronous | options);
    }

    /// <summary>Stores a finished download. Deletes older versions, and partial files that nobody has written to for an hour.</summary>
    public void Store(string partFile, byte[] content, string name, BundleHash hash)
    {
        string path = PathOf(name, hash), newFile = $"{path}.{Guid.NewGuid():N}{PartExtension}";
        // Writes a new file, because another instance may open the partial one as soon as it is closed.
        File.WriteAllBytes(newFile, content);
        File.Move(newFile, path + CompleteExtension, overwrite: true);
        TryDelete(partFile);
        foreach (string otherFile in Directory.GetFiles(Path.GetDirectoryName(path)!))
            if (otherFile != path + CompleteExtension && (!otherFile.EndsWith(PartExtension) || File.GetLastWriteTimeUtc(otherFile) < DateTime.UtcNow.AddHours(-1))) TryDelete(otherFile);
    }

    /// <summary>Deletes files that haven't been used for the given time.</summary>
    public void RemoveUnused(TimeSpan age)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) < DateTime.UtcNow - age) TryDelete(file);
    }

    string PathOf(string name, BundleHash hash) => AssetBundleManifest.IsValidName(name)
        ? Path.Combine(folder, name, hash.ToString()) : throw new ArgumentException($"Invalid name of a bundle: '{name}'");

    /// <summary>Ignores errors: a file that is in use is deleted another time.</summary>
    static void TryDelete(string file) => IgnoreFileErrors(() => File.Delete(file));

    static void IgnoreFileErrors(Action operation)
    {
        try
        {
            operation();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
