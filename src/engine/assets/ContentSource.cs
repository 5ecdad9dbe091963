using System.IO.Compression;

namespace Vell.Engine;

/// <summary>
/// Files to load from. Their names are relative, with '/' between folders, and upper and lower case differ on every platform. Only
/// listed files can be read, so no path leads out of it.
/// </summary>
public abstract class ContentSource
{
    /// <summary>All files with their extension, in ordinal order.</summary>
    public abstract IReadOnlyList<string> Files { get; }

    /// <summary>Only asked for listed files.</summary>
    public abstract byte[] Read(string file);

    /// <summary>Where a listed file lies on disk; null when it is packed.</summary>
    public virtual string? PathOnDisk(string file) => null;

    /// <summary>Whether its files may make an asset, or a template, of this class.</summary>
    public virtual bool Allows(Type type) => true;
}

/// <summary>A folder and everything below it, as it was when it was listed.</summary>
public sealed class ContentFolder : ContentSource
{
    static readonly Lazy<ContentFolder> standard = new(static () => new(Find()));

    readonly string folder;

    public ContentFolder(string folder)
    {
        this.folder = Path.GetFullPath(folder);
        // Systems and editors hide files of their own wherever somebody looks: by a dot, or by a mark on Windows.
        var seen = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false, AttributesToSkip = FileAttributes.Hidden };
        Files = [.. Directory.GetFiles(this.folder, "*", seen)
            .Select(file => Path.GetRelativePath(this.folder, file).Replace('\\', '/'))
            .Where(static file => !$"/{file}".Contains("/.")).Order(StringComparer.Ordinal)];
    }

    public override IReadOnlyList<string> Files { get; }
    public override byte[] Read(string file) => File.ReadAllBytes(Path.Combine(folder, file));
    public override string PathOnDisk(string file) => Path.Combine(folder, file);

    /// <summary>The program's own content, listed once for all worlds.</summary>
    public static ContentFolder Default => standard.Value;

    /// <summary>
    /// Where the program's own content lies: the nearest folder "content" beside the program or above it, so that a build output inside the
    /// repository finds the repository's.
    /// </summary>
    public static string Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content", "fonts"))) return Path.Combine(at.FullName, "content");
        throw new DirectoryNotFoundException($"There is no folder 'content' beside or above {AppContext.BaseDirectory}");
    }
}

/// <summary>A zip archive, kept in memory.</summary>
public sealed class ContentArchive : ContentSource
{
    /// <summary>A small archive can hold gigabytes of nothing.</summary>
    const double LargestContent = 1 << 29;

    readonly ZipArchive archive;

    public ContentArchive(byte[] zip)
    {
        archive = new(new MemoryStream(zip, writable: false));
        if (archive.Entries.Sum(entry => (double)entry.Length) > LargestContent) throw new InvalidDataException("The archive holds too much");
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
