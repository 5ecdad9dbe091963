/*
 * Checks how the analytics reporter groups, sends and repeats events. The test class itself is the
 * request method that the reporter sends through: it records each request and leaves it unanswered
 * until a test calls Respond, so a test decides when and in which order the answers arrive.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Tests.Analytics;

public sealed class AnalyticsSendingTests : ISessionRequestMethod, IDisposable
{
    const int Accepted = 100, Refused = 701;

    readonly TestWorld test = new();
    readonly CustomAnalyticsReporter reporter;
    readonly List<SessionRequest> requests = [];

    public AnalyticsSendingTests()
    {
        // Must be bound before the reporter is created, so that its requests come here.
        test.Scene.Container.Bind<ISessionRequestMethod>().Id("analytics").ToInstance(this);
        reporter = test.Scene.Container.Instantiator.Create<CustomAnalyticsReporter>();
    }

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData("1 1 1 1 1 1 1 1 1 1 1 1", "10 2")]
    [InlineData("7 5", "7 5")]
    [InlineData("3 12 1", "3 12 1")]
    public void Events_are_sent_in_batches_of_ten_but_a_group_reported_together_is_never_split(string groupSizes, string batchSizes)
    {
        foreach (string count in groupSizes.Split(' ')) ReportGroup("event", int.Parse(count));
        test.Step();
        // Events are sent when the game is paused.
        test.World.Pause(paused: true);

        // In "7 5" the second group would pass ten, so it starts a new batch. A group of 12
        // exceeds ten by itself and still stays whole.
        Assert.Equal(batchSizes, string.Join(' ', requests.Select(request => GetEventNames(request).Length)));
    }

    [Fact]
    public void Events_are_sent_when_the_game_is_closed()
    {
        ReportGroup("event", 1);
        test.Step();
        test.World.Dispose();

        Assert.Single(requests);
    }

    [Fact]
    public void Events_that_the_server_refuses_are_sent_again_after_all_newer_ones()
    {
        ReportGroup("old", 10);
        ReportGroup("refused", 1);
        // Sends two batches, ten old events as request 0 and the refused one as request 1.
        Assert.True(reporter.TrySendUnsentEvents());
        ReportGroup("new", 10);
        Respond(requestIndex: 0, Accepted);
        // The response to the second request is still missing.
        Assert.False(reporter.TrySendUnsentEvents());

        Respond(requestIndex: 1, Refused);
        Assert.True(reporter.TrySendUnsentEvents());
        // Reads the first name of each batch. The refused event comes back as the fourth request,
        // behind the ten new ones.
        Assert.Equal(["old", "refused", "new", "refused"], requests.Select(request => GetEventNames(request)[0]));
    }

    void ReportGroup(string name, int count) => reporter.ReportEventGroup([.. Enumerable.Range(0, count).Select(_ =>
    {
        // Has no reporter of its own, because the whole group is handed over in one call.
        var evt = new AnalyticsEvent(name, reporter: null!, currentContext: null, includeParentContextParameters: false);
        evt.SetParam("name", name);
        return evt;
    })]);

    void Respond(int requestIndex, int code) => requests[requestIndex].ResolveRequest(new(null, SystemStatusCode.Success, code));

    static string[] GetEventNames(SessionRequest request) =>
        [.. request.RequestData.GetDataContainerListValue("events")!.Select(each => each.GetStringValue("name")!)];

    SessionRequest ISessionRequestMethod.MakeSessionRequest(IMutableDataContainer requestData)
    {
        requests.Add(new(null!, null!, requestData));
        return requests[^1];
    }
}
