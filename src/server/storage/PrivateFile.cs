namespace Vell.Server.Storage;

static class PrivateFile
{
    /// <summary>Restricts access to the file to the server's own user. On Windows, the folder's permissions apply instead.</summary>
    public static void RestrictToOwner(string file)
    {
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }
}
