/*
 * Sends session requests through a ScriptedMethod and records what follows in one list of events,
 * so that outcomes and their order can be compared as text. Send creates a SessionRequestMethod
 * for each request, but they share one marshaller, through which the order of delivery and the end
 * of the session apply across requests. The tests step the world to have responses processed and
 * delayed retries sent.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

/// <summary>The test class itself stands for everything around the requests: encryption, error handling, and the player who is asked to retry.</summary>
public sealed class SessionRequestTests : IDisposable, ISessionRequestPayloadWrapper, ISessionRequestPayloadUnwrapper,
    IOnlineUnrecoverableSystemErrorHandler, IRequestSystemErrorRetryPrompter, ISessionRequestInputBlocker
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly ScriptedMethod server = new();
    readonly SessionRequestMarshaller marshaller;
    readonly List<string> events = [];
    /// <summary>
    /// The number of prompts that the player still accepts. With 1, the first prompt is accepted
    /// and the second declined.
    /// </summary>
    int acceptedRetries;

    public SessionRequestTests() => marshaller = new(this, this, this);

    public void Dispose() => test.Dispose();

    [Fact]
    public void Responses_are_delivered_in_the_order_of_the_requests()
    {
        Send("first");
        Send("second");

        // Codes from 400 on are results of the single operation: the request itself succeeded.
        server.Respond(call: 1, """{ "statusCode": 503 }""");
        test.Step();
        // The second response has arrived, but it is held back until the first one is there.
        Assert.Empty(events);
        server.Respond(call: 0, """{ "statusCode": 100 }""");
        test.Step();

        Assert.Equal(["first: Success 100", "second: Success 503"], events);
    }

    [Fact]
    public void No_response_is_delivered_after_an_error_that_ends_the_session()
    {
        Send("first");
        Send("second");
        server.Respond(call: 1, """{ "statusCode": 100 }""");
        // The server requires a newer version of the game.
        server.Respond(call: 0, """{ "statusCode": 357 }""");
        test.Step();

        // Neither request gets a result: not the one whose response ended the session, nor the
        // later one, whose response had already arrived.
        Assert.Equal(["the end: 357"], events);
    }

    // A status of -1 stands for no network. A request is sent up to 5 times, and once more for each retry that the player accepts.
    [Theory]
    [InlineData(100, 0, 1, "Success 100")]
    [InlineData(302, 1, 6, "blocked, asked: 302, asked: 302, request: ServerFailure_ServerBusy 0")]
    [InlineData(350, 0, 5, "request: SessionFailure_Unknown 0")]
    [InlineData(358, 0, 1, "request: SessionFailure_BlockingServerMessage 0")]
    [InlineData(150, 0, 1, "request: Unrecognized 0")]
    [InlineData(-1, 0, 5, "blocked, asked: 251, request: TransmissionFailure_NoInternet 0")]
    public void A_failed_request_is_retried_as_often_as_its_status_allows(int status, int retriesByPlayer, int expectedAttempts, string expectedEvents)
    {
        // With the status 302, five attempts fail, the player accepts the first prompt, the sixth
        // attempt fails and the second prompt is declined. The status 350 uses up its five
        // attempts without a prompt, while 358 and 150 end after the first.
        acceptedRetries = retriesByPlayer;
        server.Script = _ => status < 0
            ? new() { Error = RemoteMethodError.NetworkUnavailable }
            : ScriptedMethod.CreateResponse($$"""{ "statusCode": {{status}} }""");
        Send("request", config => config.FailBehaviour = RequestFailBehaviour.Ignore);
        test.RunSeconds(10);

        // Only the end of the list is compared, so a "blocked" before it doesn't matter in the
        // rows that don't mention it.
        Assert.EndsWith(expectedEvents, string.Join(", ", events));
        Assert.Equal(expectedAttempts, server.Payloads.Count);
        // Each retry must send the same payload as the first attempt.
        Assert.Single(server.Payloads.Distinct());
        // The payload must not appear in the log.
        Assert.DoesNotContain(test.Entries, entry => entry.Text.Contains("secret"));
    }

    [Fact]
    public void The_player_is_not_prompted_if_the_server_is_back_within_seconds()
    {
        // The network is missing for the first 7 seconds of the world's time. One of the five
        // attempts must come after that, or the list would contain "blocked" and a prompt.
        server.Script = _ => test.World.Time.Now < 7 ? new() { Error = RemoteMethodError.NetworkUnavailable } : ScriptedMethod.CreateResponse("""{ "statusCode": 100 }""");
        Send("request");
        test.RunSeconds(10);

        Assert.Equal(["request: Success 100"], events);
    }

    [Fact]
    public void The_player_is_not_prompted_to_retry_a_background_request()
    {
        server.Script = _ => new() { Error = RemoteMethodError.NetworkUnavailable };
        // Without the sync panel, the same failure as in the row with -1 above leads neither to
        // blocked input nor to a prompt.
        Send("statistics", config => (config.FailBehaviour, config.ShowSyncPanel) = (RequestFailBehaviour.Ignore, false));
        test.RunSeconds(10);

        Assert.Equal(["statistics: TransmissionFailure_NoInternet 0"], events);
    }

    void Send(string name, Action<SessionRequestMethodConfig>? configure = null)
    {
        // The test runner replaces the synchronisation context between the constructor and the test.
        test.World.MakeCurrent();
        var config = new SessionRequestMethodConfig(this, this);
        configure?.Invoke(config);
        var data = new MutableDataContainer();
        // The key is the word that the test of the retries looks for in the log, so it must be
        // part of each payload.
        data.SetValue("secret", name);
        new SessionRequestMethod(server, config, marshaller).MakeSessionRequest(data).ResponsePromise
            .Done(response => events.Add($"{name}: {response.SystemStatusCode} {response.UserStatusCode}"));
    }

    IMutableDataContainer ISessionRequestPayloadWrapper.WrapPayloadForTransmission(IMutableDataContainer requestData) => requestData;

    /// <summary>
    /// Reads the status code from the unencrypted response and never returns data. A response
    /// without the code counts as unreadable.
    /// </summary>
    bool ISessionRequestPayloadUnwrapper.TryExtractResponsePayload(IDataContainer wrappedResponse, out IDataContainer? responseData, out int statusCode)
    {
        responseData = null;
        return wrappedResponse.TryGetIntValue("statusCode", out statusCode);
    }

    void IOnlineUnrecoverableSystemErrorHandler.HandleUnrecoverableError(int statusCode) => events.Add($"the end: {statusCode}");
    void ISessionRequestInputBlocker.BlockInputForRequest(SessionRequest request) => events.Add("blocked");
    /// <summary>
    /// The tests expect only prompts with a status code, so a prompt with a message fails loudly.
    /// </summary>
    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(string message) => throw new NotSupportedException();

    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(int statusCode)
    {
        events.Add($"asked: {statusCode}");
        var playersChoice = new Deferred();
        // The promise is already settled when it is returned, so the player's answer takes no
        // time. The counter drops with each prompt, accepted or not.
        return acceptedRetries-- > 0 ? playersChoice.Resolve() : playersChoice.Reject(null);
    }
}
