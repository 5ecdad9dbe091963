namespace Vell.Engine.Testing;

/// <summary>What a device keeps from one game to the next.</summary>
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
            // The last save may still be under way; the system clears its temporary files.
        }
    }
}
