/*
 * Tests how the game asks a server for the time and passes on what it learns. A scripted server
 * gives the responses, and the test class itself answers when the game asks whether to retry,
 * taking its choices from a queue. A successful response shows up in two places: the signal that
 * sets reportedTime, and the country service. The constructor binds all of this before a test
 * resolves the sync service.
 */
using Kestra.Vantrel.Util.Promise;
using Vantrel.Online;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Tests.Online;

public sealed class ServerTimeSyncTests : IDisposable, IRequestSystemErrorRetryPrompter
{
    readonly TestWorld test = new();
    readonly ScriptedServer server = new();
    readonly GeoLocationService country = new();
    readonly Container container;

    /// <summary>Whether the player wants to retry, for each time that the game asks.</summary>
    readonly Queue<bool> retryChoices = [];
    /// <summary>
    /// Stays null until the signal arrives, which is how the failure test sees that no time was
    /// published.
    /// </summary>
    DateTime? reportedTime;

    public ServerTimeSyncTests()
    {
        container = new(test.Scene.Container, "Time");
        container.Signals.Declare<GlobalTimeUpdatedSignal>();
        container.Signals.Subscribe<GlobalTimeUpdatedSignal>(signal => reportedTime = signal.DateTime);
        container.Bind<GeoLocationService>().ToInstance(country);
        container.Bind<IRequestSystemErrorRetryPrompter>().ToInstance(this);
        container.Bind<VellOnlineEndpoint>().ToInstance(new VellOnlineEndpointCollection(new(server.Address, KeyBase: "0123456789ABCDEF")).SandboxEndpoint);
        container.Install<ServerTimeSyncServiceInstaller>();
    }

    public void Dispose()
    {
        server.Dispose();
        test.Dispose();
    }

    [Fact]
    public void Simultaneous_time_requests_share_one_response_and_a_lost_one_is_retried()
    {
        // Exactly two responses: the first request is lost, the second succeeds. A third would
        // find the queue empty and throw.
        var responses = new Queue<ScriptedServer.Response>(
            [ScriptedServer.Response.Lost, new("""{ "details": { "datenow": "2031-02-03T04:05:06.789Z", "countrycode": "FR" } }""")]);
        server.Script = (_, _) => responses.Dequeue();
        retryChoices.Enqueue(true);
        var service = container.Resolve<ServerTimeSyncService>();

        var sync = service.ForceServerTimeSync();
        // While a request is under way, a second call gets the same promise and sends nothing.
        Assert.Same(sync, service.ForceServerTimeSync());
        test.Step(4);

        Assert.True(sync.IsResolved());
        Assert.Equal((new(2031, 2, 3, 4, 5, 6, 789), "FR"), (reportedTime, country.CountryCode));
        // Two requests in total, the lost one and its repetition, although the sync was asked for
        // twice.
        Assert.Equal([("timeserver", """{"date":"now"}"""), ("timeserver", """{"date":"now"}""")], server.Requests);
        // Once the sync has ended, its promise is not reused, so a new call starts a new request.
        Assert.NotSame(sync, service.ForceServerTimeSync());
    }

    /// <summary>
    /// An error status counts as a failed request, whatever the body. With status 200, an empty
    /// body, a missing date and an unreadable date all count as parse errors.
    /// </summary>
    [Theory]
    [InlineData("", 500, ServerTimeSyncService.TimeSyncError.WebRequestFailed)]
    [InlineData("", 200, ServerTimeSyncService.TimeSyncError.ParseError)]
    [InlineData("""{ "details": {} }""", 200, ServerTimeSyncService.TimeSyncError.ParseError)]
    [InlineData("""{ "details": { "datenow": "soon" } }""", 200, ServerTimeSyncService.TimeSyncError.ParseError)]
    public void A_failed_time_sync_is_rejected_with_its_reason(string response, int status, ServerTimeSyncService.TimeSyncError error)
    {
        test.ExpectsErrors = true;
        server.Script = (_, _) => new(response, status);
        // If the game asks, the answer is no, so the sync ends with its error instead of trying
        // again.
        retryChoices.Enqueue(false);

        var sync = container.Resolve<ServerTimeSyncService>().ForceServerTimeSync();
        test.Step(3);

        Assert.Equal(error, Assert.IsType<ServerTimeSyncService.TimeSyncException>(sync.Error).Error);
        Assert.Null(reportedTime);
    }

    /// <summary>
    /// The time sync asks by status code; throwing makes a test fail if the version with a message
    /// is used.
    /// </summary>
    public IPromise PromptUserToRetry(string message) => throw new NotSupportedException();

    /// <summary>
    /// Answers at once with a settled promise: resolved means retry, rejected means give up. A
    /// question for which the test has queued no choice throws, as Dequeue does on an empty queue.
    /// </summary>
    public IPromise PromptUserToRetry(int statusCode)
    {
        Assert.Equal((int)SystemStatusCode.TransmissionFailure_NoInternet, statusCode);
        var choice = new Deferred();
        return retryChoices.Dequeue() ? choice.Resolve() : choice.Reject(null);
    }
}
