using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Analytics;

/// <summary>
/// Collects events and sends them to the server when they are flushed: at each change of scenes, before a payment, when the game's window is
/// minimised, and when the game is closed or restarts. Events that the server doesn't accept are sent again with the next flush.
/// </summary>
public sealed class CustomAnalyticsReporter : Component, IPeriodicTask
{
    public const string MethodId = "analytics";

    [Inject(MethodId)] readonly ISessionRequestMethod _methodReport = null!;

    readonly List<AnalyticsEventGroup> _unsent = [];
    readonly List<AnalyticsEventGroup> _awaitingResponse = [];

    public TaskConfiguration DefaultConfiguration { get; } = new(priority: 100);

    /// <summary>Runs at each change of scenes. Completes immediately, without waiting for the server.</summary>
    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance)
    {
        TrySendUnsentEvents();
        return new Deferred<TaskExecutionResult>().Resolve(TaskExecutionResult.SuccessResult);
    }

    public void ReportEvent(IAnalyticsEvent analyticsEvent) => ReportEventGroup([analyticsEvent]);

    /// <summary>The events are sent in one request, however many there are.</summary>
    public void ReportEventGroup(IReadOnlyCollection<IAnalyticsEvent> events)
    {
        if (_unsent.Count == 0 || _unsent[^1].SpaceLeft < events.Count) _unsent.Add(new());
        foreach (var analyticsEvent in events) _unsent[^1].Add(analyticsEvent);
    }

    public void FlushEvents() => TrySendUnsentEvents();

    /// <summary>Returns false if there is nothing to send, or if the last events are still being sent.</summary>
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

    protected override void Destroyed() => FlushEvents();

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
