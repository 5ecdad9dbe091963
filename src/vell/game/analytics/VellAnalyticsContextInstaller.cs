using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>Binds an analytics context, with its own reporter for what the player receives and spends there.</summary>
public sealed class VellAnalyticsContextInstaller(string contextName = "unnamed") : Installer
{
    public static void Install(Container container, string contextName) => container.Install<VellAnalyticsContextInstaller>(contextName);

    public override void InstallBindings()
    {
        AnalyticsEventContextInstaller.Install(Container, contextName);
        Container.Bind<VellProfileModificationAnalyticsReporter>().AndInterfaces().Single();
    }
}
