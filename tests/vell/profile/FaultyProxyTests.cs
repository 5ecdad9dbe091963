using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Server.Testing;

namespace Vell.Tests.Profile;

/// <summary>The game and its server, each whole, with the worst of lines between them.</summary>
public sealed class FaultyProxyTests : IDisposable
{
    // More are worth a try after changes to either side: benchmarks/README.md
    static readonly int changes = int.Parse(Environment.GetEnvironmentVariable("VELL_CHANGES") ?? "150", CultureInfo.InvariantCulture);

    readonly string folder = Directory.CreateTempSubdirectory("vell-server-").FullName;
    readonly FaultyProxy proxy = new(seed: 1);
    readonly TestPlayer player;
    ServerProcess server;

    public FaultyProxyTests()
    {
        server = new(folder);
        proxy.Server = server.Address.Address;
        player = new(server.Address);
        player.Start();
    }

    public void Dispose()
    {
        proxy.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Nothing_is_lost_or_doubled_whatever_happens_to_messages_and_server()
    {
        using var profile = new TestProfile(server: new TestConnection(player, proxy.Address, server.Address.KeyBase).MakeMethod(), clock: TimeProvider.System);
        var sum = new ProfileSum(profile.Container.Resolve<GameConstantsScriptable>().EconomyScriptable);
        var sent = new List<IPromise>();
        var restart = Task.CompletedTask;
        var deadline = DateTime.UtcNow.AddSeconds(60 + changes / 10);
        while (sent.Count < changes || sent.Exists(promise => promise.IsPending()) || !restart.IsCompleted)
        {
            Assert.True(DateTime.UtcNow < deadline, $"{sent.Count(promise => promise.IsResolved())} of {changes} changes came through");
            if (sent.Count < changes) sent.Add(profile.Send(sum.Change()));
            else profile.Step();
            if (sent.Count % 50 == 25 && restart.IsCompleted && sent.Count < changes) restart = Task.Run(KillServer);
            Thread.Sleep(2);
        }

        Assert.True(proxy.Faults > changes / 10);
        Assert.Equal(sum.Describe(), Describe(profile));
        using var fresh = new TestProfile(new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret }.LoadProfile().Replace('\'', '"'));
        Assert.Equal(sum.Describe(), Describe(fresh));
    }

    static IEnumerable<string> Describe(TestProfile profile) => profile.Describe().Where(line => line.Contains("Currency") || line.StartsWith("alien")).Order();

    void KillServer()
    {
        proxy.Server = null;
        server.Dispose();
        server = new(folder);
        proxy.Server = server.Address.Address;
    }
}
