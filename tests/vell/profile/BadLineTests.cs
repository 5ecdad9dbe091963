/*
 * Sends random profile changes from the game's client code through a faulty line to a server that
 * is killed now and then, and checks that each change counts exactly once. ProfileSum creates the
 * changes and keeps its own account of them, which is compared with the client's profile and with
 * one loaded afresh from the server. The class itself plays the user for the request code: it
 * supplies the credentials, agrees to retries and fails the test if the session ends.
 */
using System.Globalization;
using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Server.Testing;
using Vell.Tests.Model;

namespace Vell.Tests.Profile;

/// <summary>The game and its server, each whole, with the worst of lines between them.</summary>
public sealed class BadLineTests : ISessionCredentialsProvider, IRequestSystemErrorRetryPrompter, ISessionRequestInputBlocker,
    IOnlineUnrecoverableSystemErrorHandler, IDisposable
{
    // More are worth a try after changes to either side: benchmarks/README.md
    static readonly int changes = int.Parse(Environment.GetEnvironmentVariable("VELL_CHANGES") ?? "150", CultureInfo.InvariantCulture);

    readonly string folder = Directory.CreateTempSubdirectory("vell-server-").FullName;
    readonly BadLine line = new(seed: 1);
    readonly TestPlayer player;
    ServerProcess server;

    public BadLineTests()
    {
        server = new(folder);
        line.Server = server.Address.Address;
        // The player gets the server's own address instead of the line's, so its start meets no
        // faults.
        player = new(server.Address);
        player.Start();
    }

    public void Dispose()
    {
        line.Dispose();
        server.Dispose();
        // The folder goes last, after the server that works in it has been disposed.
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Nothing_is_lost_or_doubled_whatever_happens_to_messages_and_server()
    {
        using var profile = new TestProfile(server: MakeMethod(), clock: TimeProvider.System);
        var sum = new ProfileSum(profile.Container.Resolve<GameConstantsScriptable>().EconomyScriptable);
        var sent = new List<IPromise>();
        var restart = Task.CompletedTask;
        // The default of 150 changes gets 60 + 15 = 75 seconds.
        var deadline = DateTime.UtcNow.AddSeconds(60 + changes / 10);
        // Waiting for the restart too keeps the background task from replacing the server field
        // while the checks below read it.
        while (sent.Count < changes || sent.Exists(promise => promise.IsPending()) || !restart.IsCompleted)
        {
            Assert.True(DateTime.UtcNow < deadline, $"{sent.Count(promise => promise.IsResolved())} of {changes} changes came through");
            if (sent.Count < changes) sent.Add(profile.Send(sum.Change()));
            else profile.Step();
            // With 150 changes this is due at 25, 75 and 125, but is skipped while an earlier
            // restart still runs. The last condition matters for a total such as 75: the count
            // would stay there while promises are pending, and the server would be killed over and
            // over.
            if (sent.Count % 50 == 25 && restart.IsCompleted && sent.Count < changes) restart = Task.Run(KillServer);
            Thread.Sleep(2);
        }

        // Without enough faults, the comparisons below would prove little.
        Assert.True(line.Faults > changes / 10);
        Assert.Equal(sum.Describe(), Describe(profile));
        // A second player with the same account loads the profile directly from the server, which
        // shows what was really stored and not just what the client believes.
        using var fresh = new TestProfile(new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret }.LoadProfile().Replace('\'', '"'));
        Assert.Equal(sum.Describe(), Describe(fresh));
    }

    static IEnumerable<string> Describe(TestProfile profile) => profile.Describe().Where(line => line.Contains("Currency") || line.StartsWith("alien")).Order();

    void KillServer()
    {
        // The line loses its target before the server goes, and gets the new process's address
        // only once that exists. The same folder carries the stored profiles over.
        line.Server = null;
        server.Dispose();
        server = new(folder);
        line.Server = server.Address.Address;
    }

    SessionRequestMethod MakeMethod()
    {
        // The request method is made only once, so this key base has to stay valid across server
        // restarts.
        var encrypter = new MessageEncrypterDecrypter(server.Address.KeyBase);
        var key = new SessionTokenEncryptionKeyProvider(this);
        var parameters = new CommonSessionRequestHeaderParameters(new RuntimeBuildVersion(), new TestTime(), new BuildNumberProvider());
        // Only the address leads through the line; the keys are the server's.
        string address = new APIGatewayResources(line.Address.ToString().TrimEnd('/'), VellOnlineEndpointCollection.APIVersion).UpdateProfileURL;
        var config = new SessionRequestGatewayConfig(
            address, new StandardSessionRequestPayloadWrapper(parameters, this, encrypter, key), new StandardSessionRequestPayloadUnwrapper(encrypter, key));
        return new(new HttpRemoteMethod(address), config, new SessionRequestMarshaller(this, this, this));
    }

    string? ISessionCredentialsProvider.UserID => player.Id;
    string? ISessionCredentialsProvider.SessionToken => player.Token;

    /// <summary>A patient player always tries again.</summary>
    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(string message) => new Deferred().Resolve();
    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(int statusCode) => new Deferred().Resolve();
    void ISessionRequestInputBlocker.BlockInputForRequest(SessionRequest request) { }
    void IOnlineUnrecoverableSystemErrorHandler.HandleUnrecoverableError(int statusCode) => Assert.Fail($"The session ended with {statusCode}");
}
