namespace Vell.Engine.Testing;

/// <summary>A temporary folder for the data that a device keeps between runs of the game.</summary>
public sealed class DeviceFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("vell-device-").FullName;

    public void Dispose()
    {
        try
        {
            Directory.Delete(Path, recursive: true);
        }
        catch (IOException)
        {
            // The last save may still be in progress. The system deletes its temporary files later.
        }
    }
}
