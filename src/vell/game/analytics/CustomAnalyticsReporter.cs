using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>
/// Keeps events until somebody flushes them, which happens at each change of scenes, before a payment and when the player leaves the game
/// for something else, and sends them to the server. What it doesn't take is sent again with the next flush.
/// </summary>
public sealed class CustomAnalyticsReporter : Component, IPeriodicTask
{
    public const string MethodId = "analytics";

    [Inject(MethodId)] readonly ISessionRequestMethod _methodReport = null!;

    readonly List<AnalyticsEventGroup> _unsent = [];
    readonly List<AnalyticsEventGroup> _awaitingResponse = [];

    public TaskConfiguration DefaultConfiguration { get; } = new(100);

    /// <summary>Nobody waits for the server.</summary>
    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance)
    {
        TrySendUnsentEvents();
        return new Deferred<TaskExecutionResult>().Resolve(TaskExecutionResult.SuccessResult);
    }

    public void ReportEvent(IAnalyticsEvent evt) => ReportEventGroup([evt]);

    /// <summary>They travel together, however many they are.</summary>
    public void ReportEventGroup(IReadOnlyCollection<IAnalyticsEvent> events)
    {
        if (_unsent.Count == 0 || _unsent[^1].SpaceLeft < events.Count) _unsent.Add(new());
        foreach (var each in events) _unsent[^1].Add(each);
    }

    public void FlushEvents() => TrySendUnsentEvents();

    /// <summary>False when there is nothing to send or the last sending is still under way.</summary>
    public bool TrySendUnsentEvents()
    {
        if (_unsent.Count == 0 || _awaitingResponse.Count > 0) return false;
        AnalyticsEventGroup[] batch = [.. _unsent];
        _awaitingResponse.AddRange(batch);
        _unsent.Clear();
        foreach (var group in batch) Send(group);
        return true;
    }

    protected override void ApplicationPaused(bool paused)
    {
        if (paused) FlushEvents();
    }

    void Send(AnalyticsEventGroup group)
    {
        var request = new MutableDataContainer();
        request.SetValue("events", group.DataContainerList);
        _methodReport.MakeSessionRequest(request).ResponsePromise
            .Fail(_ => _unsent.Add(group))
            .Done(response =>
            {
                if (response.UserStatusCode == (int)ProfileStatusCode.Success) return;
                Snitch.LogWarning($"Analytics group failed, with code: {response.UserStatusCode}");
                _unsent.Add(group);
            })
            .Always(() => _awaitingResponse.Remove(group));
    }
}
