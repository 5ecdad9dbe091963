namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Binds an analytics context, nested in that of the parent container, and a factory for the events that happen in it.</summary>
public sealed class AnalyticsEventContextInstaller(
    [InjectOptional] IAnalyticsEventContext? parentContext, string contextName = "unnamed") : Installer
{
    public static void Install(Container container, string contextName) => container.Install<AnalyticsEventContextInstaller>(contextName);

    public override void InstallBindings()
    {
        Container.Bind<IAnalyticsEventContext>().ToInstance(new AnalyticsEventContext(contextName, parentContext));
        Container.BindFactory<AnalyticsEventFactory>().ToFactory<CustomAnalyticsEventFactory>();
    }
}
