using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Analytics;

/// <summary>What records events, from the start of a session to its end.</summary>
public sealed class AnalyticsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CustomAnalyticsReporter>().AndInterfaces().ToNewComponentOnNewObject().Single();
        Container.Bind<CustomAnalyticsDecorator>().Single();
        Container.Bind<ISessionRequestMethod>().Id(CustomAnalyticsReporter.MethodId)
            .ToMethod(static made => made.Container.Resolve<SessionRequestMethods>()
                .ForFunction(made.Container.Resolve<VellOnlineEndpoint>().LambdaResources.AnalyticsLambda))
            .WhenInjectedInto<CustomAnalyticsReporter>();
        Container.Bind<IAnalyticsEventReporter>().To<VellAnalyticsReporter>().Single();
        VellAnalyticsContextInstaller.Install(Container, VellAnalyticsContexts.Session.ContextName);
    }
}
