namespace Vell.Play;

/// <summary>Keeps a second game away from a folder: two would overwrite what the other one stores. The system lets go of it if the game dies.</summary>
public sealed class DataFolderLock : IDisposable
{
    readonly FileStream file;

    DataFolderLock(FileStream file) => this.file = file;

    /// <summary>Null: another game is there.</summary>
    public static DataFolderLock? TryAcquire(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new(new(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None));
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Dispose() => file.Dispose();
}
