using Vell.Game.Online;

namespace Vell.Server.Testing;

/// <summary>A server with a folder of its own. It can be ended and started again on what is left.</summary>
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

    public TestServer(Action<ServerOptions>? prepare = null)
    {
        this.prepare = prepare;
        server = Start();
    }

    /// <summary>One for all whole games of this process. Each game with a fresh folder gets an account of its own there.</summary>
    public static TestServer Shared => shared.Value;

    public string Folder { get; } = Directory.CreateTempSubdirectory("vell-server-").FullName;
    public Engine.ManualClock Clock { get; } = new();
    public ServerAddress Address => server.Address;

    /// <summary>Also at a new address.</summary>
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
        // Whoever runs a server may name its folder from where they are.
        var options = new ServerOptions { DataFolder = Path.GetRelativePath(".", Folder), HashRounds = 1, ForDevelopers = true, HasStore = true };
        prepare?.Invoke(options);
        return new(options, Clock);
    }
}
