using System.IO.Compression;

namespace Vell.Engine;

/// <summary>
/// A source of files to load. File names are relative, separated by '/', and case-sensitive on every platform. Only listed files can be
/// read, so no path can lead out of the source.
/// </summary>
public abstract class ContentSource
{
    /// <summary>All files with their extension, in ordinal order.</summary>
    public abstract IReadOnlyList<string> Files { get; }

    /// <summary>Reads a file. It must be a listed one.</summary>
    public abstract byte[] Read(string file);

    /// <summary>Returns the path of a listed file on disk; null if it is packed in an archive.</summary>
    public virtual string? PathOnDisk(string file) => null;

    /// <summary>Whether its files may create an asset or a template component of this class.</summary>
    public virtual bool Allows(Type type) => true;
}

/// <summary>A folder and everything below it. The files are listed once, in the constructor.</summary>
public sealed class ContentFolder : ContentSource
{
    static readonly Lazy<ContentFolder> defaultFolder = new(static () => new(Find()));

    readonly string folder;

    public ContentFolder(string folder)
    {
        this.folder = Path.GetFullPath(folder);
        // Skips hidden files, which systems and editors create anywhere: those that begin with a dot, or have the hidden attribute on Windows.
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false, AttributesToSkip = FileAttributes.Hidden };
        Files = [.. Directory.GetFiles(this.folder, "*", options)
            .Select(file => Path.GetRelativePath(this.folder, file).Replace('\\', '/'))
            .Where(static file => !$"/{file}".Contains("/.")).Order(StringComparer.Ordinal)];
    }

    public override IReadOnlyList<string> Files { get; }
    public override byte[] Read(string file) => File.ReadAllBytes(Path.Combine(folder, file));
    public override string PathOnDisk(string file) => Path.Combine(folder, file);

    /// <summary>The program's own content, listed once for all worlds.</summary>
    public static ContentFolder Default => defaultFolder.Value;

    /// <summary>
    /// Finds the folder of the program's own content: the nearest folder "content" beside the program or above it. A build output inside
    /// the repository thus uses the repository's content.
    /// </summary>
    public static string Find()
    {
        // Looks for the fonts, too, because other folders may also be called "content".
        for (var directory = new DirectoryInfo(AppContext.BaseDirectory); directory != null; directory = directory.Parent)
            if (Directory.Exists(Path.Combine(directory.FullName, "content", "fonts"))) return Path.Combine(directory.FullName, "content");
        throw new DirectoryNotFoundException($"The folder 'content' is missing. It must be in {AppContext.BaseDirectory} or in a folder above it");
    }
}

/// <summary>A zip archive, kept in memory.</summary>
public sealed class ContentArchive : ContentSource
{
    /// <summary>Rejects archives that are small but would unpack to gigabytes. A double, because the sum of the lengths may exceed a long.</summary>
    const double MaxUnpackedBytes = 1 << 29;

    readonly ZipArchive archive;

    public ContentArchive(byte[] zip)
    {
        archive = new(new MemoryStream(zip, writable: false));
        if (archive.Entries.Sum(entry => (double)entry.Length) > MaxUnpackedBytes) throw new InvalidDataException($"The archive unpacks to more than {MaxUnpackedBytes / (1 << 20)} MB");
        Files = [.. archive.Entries.Select(entry => entry.FullName).Where(name => !name.EndsWith('/')).Distinct().Order(StringComparer.Ordinal)];
    }

    public override IReadOnlyList<string> Files { get; }

    public override byte[] Read(string file)
    {
        using var stream = archive.GetEntry(file)!.Open();
        var copy = new MemoryStream();
        stream.CopyTo(copy);
        return copy.ToArray();
    }
}
