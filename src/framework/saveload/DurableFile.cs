namespace Vell.Framework.SaveLoad;

/// <summary>Writes files that only their owner can read, and flushes them to the disk before returning.</summary>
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

    /// <summary>Whether the exception means that a file can't be opened, which says nothing about its content.</summary>
    public static bool IsAccessError(Exception error) => error is IOException or UnauthorizedAccessException;
}
