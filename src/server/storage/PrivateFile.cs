namespace Vell.Server.Storage;

static class PrivateFile
{
    /// <summary>From now on only the server's own user may read and write the file. Windows asks the folder instead.</summary>
    public static void RestrictToOwner(string file)
    {
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }
}
