namespace Vell.Server.Tests;

/// <summary>A server with a folder of its own. It can be killed, and started again on what is left.</summary>
sealed class TestServer : IDisposable
{
    readonly Action<ServerOptions>? prepare;
    LocalServer server;

    public TestServer(Action<ServerOptions>? prepare = null)
    {
        this.prepare = prepare;
        server = Start();
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("vell-server-").FullName;
    public ManualClock Clock { get; } = new();
    public Uri Address => server.Address.Address;

    public void Restart()
    {
        server.Dispose();
        server = Start();
    }

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    LocalServer Start()
    {
        var options = new ServerOptions { DataFolder = Folder, HashRounds = 1 };
        prepare?.Invoke(options);
        return new(options, Clock);
    }
}
