/*
 * Drives a ProfileSynchronizer by hand: a test queues modifications, calls Tick to have them sent,
 * answers a recorded request with Respond, and pops what is completed or failed. Two kinds of
 * indices are in use: Respond takes the position of a request among those sent, starting at 0,
 * while the modifications have numbers of their own. What is sent again depends on the numbers in
 * the response, on whether the request can parse its changes, and on the status code, which
 * Handler translates into an action.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

/// <summary>Modifications are numbered from 5 on. The tests list them by these indices, such as "5 6 7".</summary>
public sealed class ProfileSynchronizerTests : IDisposable
{
    const int Success = (int)SystemStatusCode.Success;
    /// <summary>
    /// Handler has no case for this code. It is retried like any code other than Refused.
    /// </summary>
    const int TemporaryFailure = 506;
    const int Refused = 508;
    const int TriedTooOften = 509;
    const int Malformed = 505;

    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly TestRequestMethod server = new();
    readonly ProfileSynchronizer synchronizer;

    public ProfileSynchronizerTests() =>
        synchronizer = new(new() { NextModificationIndex = 5 }, new Handler(), server);

    public void Dispose() => test.Dispose();

    // "failed" and "unexpected" apply to the given modification and all later ones, "skipped" to the given one and all earlier ones.
    [Theory]
    [InlineData("""{"modifications":[{"modificationIndex":7,"changes":{}},{"modificationIndex":5,"changes":{}},{"modificationIndex":6,"changes":{}}]}""", "5 6 7", "")]
    [InlineData("""{"failed":6,"modifications":[{"modificationIndex":5,"changes":{}}]}""", "5", "6 7")]
    [InlineData("""{"unexpected":7,"modifications":[{"modificationIndex":5,"changes":{}},{"modificationIndex":6,"changes":{}}]}""", "5 6", "7")]
    [InlineData("""{"skipped":5,"modifications":[{"modificationIndex":6,"changes":{}},{"modificationIndex":7,"changes":{}}]}""", "", "5")]
    [InlineData("""{"modifications":[{"modificationIndex":5,"changes":{}},{"modificationIndex":6,"changes":{"broken":1}}]}""", "5", "6 7")]
    [InlineData("""{"modifications":[{"modificationIndex":5},{"changes":{}},{"modificationIndex":9,"changes":{}}]}""", "", "5 6 7")]
    [InlineData(null, "", "5 6 7")]
    public void Modifications_that_the_response_does_not_complete_are_sent_again(string? response, string completed, string sentAgain)
    {
        // In the row with "broken", modification 6 can't parse its changes, so 7 is sent again
        // too, although the response doesn't mention it. Entries without changes, without an index
        // or with the unknown index 9 complete nothing.
        QueueRequests(3);
        Assert.Equal("5 6 7", Tick());
        server.Respond(request: 0, response);

        // Completed modifications are handed out in the order of their indices, whatever the order
        // in the response. With "skipped" 5, the modifications 6 and 7 are done, but they wait
        // behind 5 and nothing can be popped.
        Assert.Equal(completed, PopCompleted());
        Assert.Equal(sentAgain, Tick());
    }

    [Fact]
    public void A_skipped_modification_is_sent_again_only_after_the_response_to_the_later_ones()
    {
        QueueRequests(1);
        Assert.Equal("5", Tick());
        QueueRequests(2);
        Assert.Equal("6 7", Tick());

        server.Respond(request: 0, """{"skipped":5}""");
        // The request with 6 and 7 is still without a response, which holds back the repetition of
        // 5.
        Assert.Equal("", Tick());
        server.Respond(request: 1, """{"modifications":[{"modificationIndex":6,"changes":{}},{"modificationIndex":7,"changes":{}}]}""");
        // 6 and 7 are done now, but they may not overtake 5.
        Assert.Equal("", PopCompleted());
        Assert.Equal("5", Tick());
        server.Respond(request: 2, """{"modifications":[{"modificationIndex":5,"changes":{}}]}""");
        Assert.Equal("5 6 7", PopCompleted());
    }

    // By default, a modification may fail 3 times and be sent 10 times before it is given up at the next failure.
    [Theory]
    [InlineData("""{"failed":5}""", TemporaryFailure, 4, TriedTooOften)]
    [InlineData("""{"failed":5}""", Refused, 1, Refused)]
    [InlineData("""{"skipped":5}""", Success, 11, TriedTooOften)]
    [InlineData("{}", Success, 4, TriedTooOften)]
    public void A_modification_fails_when_it_is_refused_or_after_too_many_attempts(string response, int statusCode, int attempts, int finalCode)
    {
        // With TemporaryFailure, the fourth failure is one more than the 3 allowed. Skipping isn't
        // counted as a failure, so only the limit of 10 transmissions applies and the 11th
        // response ends it. An empty response counts as a failure despite its status Success.
        var request = QueueRequests(1)[0];
        for (int i = 0; i < attempts; i++)
        {
            Assert.Equal("5", Tick());
            server.Respond(request: i, response, statusCode);
        }
        Assert.Equal("", Tick());
        Assert.Same(request, synchronizer.PopFirstFailedRequest());
        // A refusal keeps its own code. In the other rows, the code from Handler for too many
        // attempts replaces the one in the response.
        Assert.Equal(finalCode, request.FinalCode);

        // Modifications after a failed one are never completed.
        QueueRequests(1);
        Assert.Equal("6", Tick());
        // The loop used the requests 0 to attempts - 1, so this is the next one.
        server.Respond(request: attempts, """{"modifications":[{"modificationIndex":6,"changes":{}}]}""");
        Assert.Equal("", PopCompleted());
    }

    [Fact]
    public void The_changes_of_a_modification_are_serialised_when_it_is_queued()
    {
        var request = QueueRequests(1)[0];
        // Change is the same container that the request hands over when it is serialised. The old
        // value in the sent data shows that later edits don't get through.
        request.Change.SetValue("value", "late");
        Tick();
        Assert.Equal("""{"modifications":[{"modificationIndex":5,"reason":"Test","changes":{"change":{"value":"early"}}}]}""",
            server.Requests[0].RequestData.ToJSON());
    }

    [Fact]
    public void Waiting_for_all_modifications_ends_when_the_last_one_is_resolved_or_rejected()
    {
        // With nothing queued, there is nothing to wait for and the promise is resolved at once.
        Assert.True(synchronizer.WaitForAllModificationsToComplete().IsResolved());
        var requests = QueueRequests(2);
        var allCompleted = synchronizer.WaitForAllModificationsToComplete();
        // The test settles the promises itself, without a response from the server: waiting
        // depends only on the ResponsePromise of each request.
        requests[0].Deferred.Resolve();
        Assert.True(allCompleted.IsPending());
        // A rejected modification counts as finished, so the common promise is resolved and not
        // rejected.
        requests[1].Deferred.Reject(null);
        Assert.True(allCompleted.IsResolved());
    }

    Request[] QueueRequests(int count)
    {
        Request[] requests = [.. Enumerable.Range(0, count).Select(_ => new Request())];
        // Queueing assigns the indices in the order of the array, but sends nothing before the
        // next Tick.
        foreach (var request in requests) synchronizer.RequestProfileModification(request);
        return requests;
    }

    /// <summary>Lets the synchroniser send its requests and returns the indices of the modifications in them.</summary>
    string Tick()
    {
        // Requests from earlier ticks are skipped, so the result is empty if this tick sends
        // nothing.
        int countBefore = server.Requests.Count;
        synchronizer.TickRequests();
        return string.Join(" ", server.Requests.Skip(countBefore).SelectMany(request =>
            request.RequestData.GetDataContainerListValue("modifications", [])).Select(entry => entry.GetIntValue("modificationIndex")));
    }

    /// <summary>Removes the completed modifications from the synchroniser and returns their indices.</summary>
    string PopCompleted()
    {
        // Popping stops at the first modification that isn't complete, even if later ones are.
        var completed = new List<int>();
        while (synchronizer.PopFirstCompletedRequest() is { } request) completed.Add(request.ModificationIndex);
        return string.Join(" ", completed);
    }

    /// <summary>Records the requests, to which the test responds by their index.</summary>
    sealed class TestRequestMethod : ISessionRequestMethod
    {
        public List<SessionRequest> Requests { get; } = [];

        public SessionRequest MakeSessionRequest(IMutableDataContainer requestData)
        {
            // The first two arguments can be null because the test settles the request itself with
            // ResolveRequest.
            Requests.Add(new(null!, null!, requestData));
            return Requests[^1];
        }

        /// <summary>
        /// The request as such succeeds in each case. Only the status code of the operation varies,
        /// and that is the one Handler gets to judge.
        /// </summary>
        public void Respond(int request, string? data, int statusCode = Success) => Requests[request].ResolveRequest(
            new(MutableDataContainer.JSONToMutableDataContainer(data!), SystemStatusCode.Success, statusCode));
    }

    sealed class Handler : IProfileUpdateHandler
    {
        public int GetStatusCodeForNumRetriesExceeded() => TriedTooOften;
        public int GetStatusCodeForMalformedResponse() => Malformed;

        public ProfileUpdateResponseAction GetBehaviourForStatusCode(int statusCode) =>
            statusCode == Refused ? ProfileUpdateResponseAction.Fail : ProfileUpdateResponseAction.Retry;
    }

    /// <summary>
    /// A modification whose outcome the test can observe: the synchroniser sets its index and final
    /// code, while the test can settle its promise through Deferred.
    /// </summary>
    sealed class Request : IProfileModificationRequest
    {
        public MutableDataContainer Change { get; } = MutableDataContainer.JSONToMutableDataContainer("""{"value":"early"}""")!;
        public int FinalCode { get; private set; }
        public Deferred Deferred { get; } = new();
        public int ModificationIndex { get; private set; }
        public string Reason => "Test";
        public IPromise ResponsePromise => Deferred;

        public void SetModificationIndex(int modIndex) => ModificationIndex = modIndex;
        public void SerializeRequestItemsInto(IMutableDataContainer mdc) => mdc.SetValue("change", Change);
        /// <summary>
        /// Only stores the code and leaves the promise as it is.
        /// </summary>
        public void HandleSystemError(int statusCode) => FinalCode = statusCode;

        public bool TryParseResponseItems(IDataContainer dcResponse, out int numErrors)
        {
            // Each key in the changes counts as an error, so an empty object is a valid response
            // and {"broken":1} has one error.
            numErrors = dcResponse.Count;
            return numErrors == 0;
        }
    }
}
