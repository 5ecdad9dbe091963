namespace Vell.Framework.SaveLoad;

/// <summary>Files that only their owner may read and that are on the disk, not just on the way there, once they are written.</summary>
static class DurableFile
{
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, BufferSize = 0 };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    /// <summary>Whether it says that a file cannot be opened, and nothing about what is in it.</summary>
    public static bool IsAccessError(Exception e) => e is IOException or UnauthorizedAccessException;
}
