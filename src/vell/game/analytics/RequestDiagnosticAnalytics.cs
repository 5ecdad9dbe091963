using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using static Vell.Game.Analytics.VellAnalyticsEvents;

namespace Vell.Game.Analytics;

/// <summary>Reports requests that failed in spite of all retries, except for those of analytics.</summary>
public sealed class RequestDiagnosticAnalytics
{
    /// <summary>The longest duration that is reported, in seconds.</summary>
    const float kMaxRTT = 30;

    readonly AnalyticsEventFactory _evtFactory;
    readonly Deferred<PlayerSessionInitResult> _initResult;
    readonly World world;

    /// <summary>The requests that are still pending. Sending one of them again doesn't count as another request.</summary>
    readonly HashSet<SessionRequest> pendingRequests = [];

    public RequestDiagnosticAnalytics(
        AnalyticsEventFactory evtFactory, Deferred<PlayerSessionInitResult> initResult, ISessionRequestMarshaller marshaller,
        VellOnlineEndpoint endpoint, World world)
    {
        _evtFactory = evtFactory;
        _initResult = initResult;
        this.world = world;
        marshaller.OnSessionRequestSent += request =>
        {
            if (request.RemoteMethod.MethodName != endpoint.LambdaResources.AnalyticsLambda && pendingRequests.Add(request)) ReportIfFailed(request);
        };
    }

    void ReportIfFailed(SessionRequest request)
    {
        float sentAt = world.Time.UnscaledNow;
        request.ResponsePromise.Done(response =>
        {
            pendingRequests.Remove(request);
            if (response.SystemStatusCode == SystemStatusCode.Success) return;
            var analyticsEvent = _evtFactory.Create(Diagnostics.EventTypeRequest, WithoutContextParameters);
            analyticsEvent.SetParam(Diagnostics.MethodName, request.RemoteMethod.MethodName);
            analyticsEvent.SetParam(Diagnostics.TimeSeconds, Math.Min(world.Time.UnscaledNow - sentAt, kMaxRTT));
            analyticsEvent.SetParam(Diagnostics.StatusCode, (int)response.SystemStatusCode);
            // The player's id is only known when the session has been initialised.
            _initResult.Always(analyticsEvent.Report);
        });
    }
}
