/*
 * Wires up the analytics objects of a session for dependency injection: the reporter that sends
 * events, the decorator, the context, the stored data and the listeners for requests and sessions.
 * Most are bound as single instances, so that their users share one queue of events and one set of
 * counters.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.ComscoreCMF;
using Kestra.Vantrel.UserAttribution;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Analytics;

/// <summary>Binds what records events, from the start of a session to its end.</summary>
public sealed class AnalyticsInstaller(VellOnlineEndpoint endpoint) : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CustomAnalyticsReporter>().AndInterfaces().ToNewComponentOnNewObject().Single();
        Container.Bind<CustomAnalyticsDecorator>().Single();
        // The ID has to match the one in the reporter's Inject attribute, and the condition keeps
        // this request method from being injected into other classes.
        Container.Bind<ISessionRequestMethod>().Id(CustomAnalyticsReporter.MethodId)
            .ToGetter<SessionRequestMethods>(methods => methods.ForFunction(endpoint.LambdaResources.AnalyticsLambda))
            .Single().WhenInjectedInto<CustomAnalyticsReporter>();
        Container.Bind<IAnalyticsEventReporter>().To<VellAnalyticsReporter>().Single();
        // Does its work through a subscription made in its constructor, so it must exist before
        // requests are sent, even if nothing injects it.
        Container.Bind<RequestDiagnosticAnalytics>().Single().Eager();
        VellAnalyticsContextInstaller.Install(Container, VellAnalyticsContexts.Session.ContextName);
        Container.Bind<AnalyticsDataManager>().Single();
        Container.Bind<SessionAnalytics>().Single().Eager();
        Container.Install<ComscoreCMFInstaller>();
        // Campaigns aren't tracked, so the details are always empty.
        Container.Bind<IPromise<UserAttributionDetails>>().ToInstance(new Deferred<UserAttributionDetails>().Resolve(new()));
    }
}
