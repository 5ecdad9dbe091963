using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Tests.Analytics;

public sealed class AnalyticsSendingTests : ISessionRequestMethod, IDisposable
{
    readonly TestWorld test = new();
    readonly CustomAnalyticsReporter reporter;
    readonly List<SessionRequest> requests = [];

    public AnalyticsSendingTests()
    {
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
        foreach (string count in groupSizes.Split(' ')) Report("event", int.Parse(count));
        test.Step();
        test.World.Pause(true);

        Assert.Equal(batchSizes, string.Join(' ', requests.Select(request => Names(request).Length)));
    }

    [Fact]
    public void Events_that_the_server_refuses_are_sent_again_after_all_newer_ones()
    {
        Report("old", 10);
        Report("refused", 1);
        Assert.True(reporter.TrySendUnsentEvents());
        Report("new", 10);
        Answer(0, 100);
        Assert.False(reporter.TrySendUnsentEvents());

        Answer(1, 701);
        Assert.True(reporter.TrySendUnsentEvents());
        Assert.Equal(["old", "refused", "new", "refused"], requests.Select(request => Names(request)[0]));
    }

    void Report(string name, int count) => reporter.ReportEventGroup([.. Enumerable.Range(0, count).Select(_ =>
    {
        var evt = new AnalyticsEvent(name, null!, null, false);
        evt.SetParam("name", name);
        return evt;
    })]);

    void Answer(int request, int code) => requests[request].ResolveRequest(new(null, SystemStatusCode.Success, code));

    static string[] Names(SessionRequest request) =>
        [.. request.RequestData.GetDataContainerListValue("events")!.Select(each => each.GetStringValue("name")!)];

    SessionRequest ISessionRequestMethod.MakeSessionRequest(IMutableDataContainer requestData)
    {
        requests.Add(new(null!, null!, requestData));
        return requests[^1];
    }
}
