using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.Server.Testing;

namespace Vell.Tests.Profile;

/// <summary>Runs the real game client and a real server, with a very unreliable connection between them.</summary>
public sealed class FaultyProxyTests : IDisposable
{
    // After changes to the game or the server, run this with more changes of the profile: see benchmarks/README.md
    static readonly int changeCount = int.Parse(Environment.GetEnvironmentVariable("VELL_CHANGES") ?? "150", CultureInfo.InvariantCulture);

    readonly string folder = Directory.CreateTempSubdirectory("vell-server-").FullName;
    readonly FaultyProxy proxy = new(seed: 1);
    readonly TestPlayer player;
    ServerProcess server;

    public FaultyProxyTests()
    {
        server = new(folder);
        proxy.Server = server.Address.Url;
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
    public void A_bad_connection_and_a_killed_server_neither_lose_nor_double_a_profile_change()
    {
        using var profile = new TestProfile(server: new TestConnection(player, proxy.Address, server.Address.KeyBase).CreateRequestMethod(), clock: TimeProvider.System);
        var expectedProfile = new ExpectedProfile(profile.Container.Resolve<GameConstantsScriptable>().EconomyScriptable);
        var promises = new List<IPromise>();
        var restart = Task.CompletedTask;
        // Ample time: 0.1 seconds for each change, and a minute for restarts of the server.
        var deadline = DateTime.UtcNow.AddSeconds(60 + changeCount / 10);
        while (promises.Count < changeCount || promises.Exists(promise => promise.IsPending()) || !restart.IsCompleted)
        {
            Assert.True(DateTime.UtcNow < deadline, $"{promises.Count(promise => promise.IsResolved())} of {changeCount} changes came through");
            if (promises.Count < changeCount) promises.Add(profile.Send(expectedProfile.CreateRandomChange()));
            else profile.Step();
            // Once in 50 changes, in the middle of them.
            if (promises.Count % 50 == 25 && restart.IsCompleted && promises.Count < changeCount) restart = Task.Run(KillAndRestartServer);
            Thread.Sleep(2);
        }

        Assert.True(proxy.FaultCount > changeCount / 10);
        Assert.Equal(expectedProfile.Describe(), Describe(profile));
        // The test player returns JSON with ' instead of ".
        using var reloadedProfile = new TestProfile(new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret }.LoadProfile().Replace('\'', '"'));
        Assert.Equal(expectedProfile.Describe(), Describe(reloadedProfile));
    }

    /// <summary>Describes the currencies and aliens, which are all that the test changes.</summary>
    static IEnumerable<string> Describe(TestProfile profile) => profile.Describe().Where(line => line.Contains("Currency") || line.StartsWith("alien")).Order();

    void KillAndRestartServer()
    {
        proxy.Server = null;
        server.Dispose();
        server = new(folder);
        proxy.Server = server.Address.Url;
    }
}
