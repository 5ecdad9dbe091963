using Vell.Game.Online;

namespace Vell.Server.Testing;

/// <summary>A server with a temporary folder. It can be restarted with the same data.</summary>
public sealed class TestServer : IDisposable
{
    static readonly Lazy<TestServer> shared = new(() =>
    {
        var server = new TestServer();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => server.Dispose();
        return server;
    });

    readonly Action<ServerOptions>? prepare;
    LocalServer server;

    /// <param name="prepare">Changes the options before each start of the server.</param>
    public TestServer(Action<ServerOptions>? prepare = null)
    {
        this.prepare = prepare;
        server = Start();
    }

    /// <summary>The server that all complete games of this process share. Each game with a new data folder gets its own account.</summary>
    public static TestServer Shared => shared.Value;

    public string Folder { get; } = Directory.CreateTempSubdirectory("vell-server-").FullName;
    public Engine.ManualClock Clock { get; } = new();
    public ServerAddress Address => server.Address;

    /// <summary>Restarts the server with the same data, but at a new address.</summary>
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
        // Uses a relative path, as people who run a server may configure one, and a single hash round, so that sessions start fast.
        var options = new ServerOptions { DataFolder = Path.GetRelativePath(".", Folder), HashRounds = 1, ForDevelopers = true, HasStore = true };
        prepare?.Invoke(options);
        return new(options, Clock);
    }
}
