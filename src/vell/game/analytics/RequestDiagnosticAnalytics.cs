using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using static Vell.Game.Analytics.VellAnalyticsEvents;

namespace Vell.Game.Analytics;

/// <summary>Tells of requests that failed for good, except those of analytics themselves.</summary>
public sealed class RequestDiagnosticAnalytics
{
    const float kMaxRTT = 30;

    readonly AnalyticsEventFactory _evtFactory;
    readonly Deferred<PlayerSessionInitResult> _initResult;
    readonly World world;

    /// <summary>Sending one again is not another request.</summary>
    readonly HashSet<SessionRequest> underWay = [];

    public RequestDiagnosticAnalytics(
        AnalyticsEventFactory evtFactory, Deferred<PlayerSessionInitResult> initResult, ISessionRequestMarshaller marshaller,
        VellOnlineEndpoint endpoint, World world)
    {
        _evtFactory = evtFactory;
        _initResult = initResult;
        this.world = world;
        marshaller.OnSessionRequestSent += request =>
        {
            if (request.RemoteMethod.MethodName != endpoint.LambdaResources.AnalyticsLambda && underWay.Add(request)) Watch(request);
        };
    }

    void Watch(SessionRequest request)
    {
        float sent = world.Time.UnscaledNow;
        request.ResponsePromise.Done(response =>
        {
            underWay.Remove(request);
            if (response.SystemStatusCode == SystemStatusCode.Success) return;
            var failed = _evtFactory.Create(Diagnostics.EventTypeRequest, false);
            failed.SetParam(Diagnostics.MethodName, request.RemoteMethod.MethodName);
            failed.SetParam(Diagnostics.TimeSeconds, Math.Min(world.Time.UnscaledNow - sent, kMaxRTT));
            failed.SetParam(Diagnostics.StatusCode, (int)response.SystemStatusCode);
            // Only then is it known whose request it was.
            _initResult.Always(failed.Report);
        });
    }
}
