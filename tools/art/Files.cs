namespace Vell.Art;

static class Files
{
    /// <summary>Replaces a file atomically: other processes see either the old file or the new one, never a part of it.</summary>
    public static void WriteAtomically(string path, Action<Stream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = path + ".unfinished";
        using (var file = File.Create(unfinished)) write(file);
        File.Move(unfinished, path, overwrite: true);
    }

    public static void WriteAtomically(string path, string text) => WriteAtomically(path, file => file.Write(System.Text.Encoding.UTF8.GetBytes(text)));
}
