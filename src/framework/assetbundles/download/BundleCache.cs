namespace Vell.Framework.AssetBundles;

/// <summary>Downloaded bundles, the latest version of each, and what came of those whose download was cut off.</summary>
public sealed class BundleCache(string folder)
{
    const string Complete = ".bundle", Part = ".part";

    public bool Contains(string name, BundleHash hash) => File.Exists(PathOf(name, hash) + Complete);

    /// <summary>Null when it isn't there or is damaged; then it is removed, too.</summary>
    public byte[]? TryRead(string name, BundleHash hash)
    {
        string file = PathOf(name, hash) + Complete;
        if (!File.Exists(file)) return null;
        byte[]? content = null;
        // Another run may remove it for a newer version.
        IgnoreFileErrors(() => content = File.ReadAllBytes(file));
        if (content == null) return null;
        if (BundleHash.Of(content) != hash)
        {
            TryDelete(file);
            return null;
        }
        IgnoreFileErrors(() => File.SetLastWriteTimeUtc(file, DateTime.UtcNow));
        return content;
    }

    /// <summary>Where a download goes on. Nobody else can write there while it is open.</summary>
    public FileStream OpenPart(string name, BundleHash hash)
    {
        string path = PathOf(name, hash);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return Open(path + Part);
        }
        catch (IOException)
        {
            // Another run still writes to it.
            return Open($"{path}.{Guid.NewGuid():N}{Part}");
        }
        catch (UnauthorizedAccessException)
        {
            // Who once started the game by sudo can't write there any more: nothing is kept.
            return Open(Path.GetTempFileName(), FileOptions.DeleteOnClose);
        }

        static FileStream Open(string file, FileOptions options = default) =>
            new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 4096, FileOptions.Asynchronous | options);
    }

    /// <summary>Takes a finished download in; older versions go, and parts that no other run can still be writing to.</summary>
    public void Store(string partFile, byte[] content, string name, BundleHash hash)
    {
        string path = PathOf(name, hash), written = $"{path}.{Guid.NewGuid():N}{Part}";
        // The part itself may be in another run's hands as soon as it is closed.
        File.WriteAllBytes(written, content);
        File.Move(written, path + Complete, overwrite: true);
        TryDelete(partFile);
        foreach (string other in Directory.GetFiles(Path.GetDirectoryName(path)!))
            if (other != path + Complete && (!other.EndsWith(Part) || File.GetLastWriteTimeUtc(other) < DateTime.UtcNow.AddHours(-1))) TryDelete(other);
    }

    /// <summary>Removes what nobody read for so long.</summary>
    public void RemoveUnused(TimeSpan age)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) < DateTime.UtcNow - age) TryDelete(file);
    }

    string PathOf(string name, BundleHash hash) => AssetBundleManifest.IsValidName(name)
        ? Path.Combine(folder, name, hash.ToString()) : throw new ArgumentException($"'{name}' is no name for a bundle");

    /// <summary>What is in use goes another time.</summary>
    static void TryDelete(string file) => IgnoreFileErrors(() => File.Delete(file));

    static void IgnoreFileErrors(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
