using Kestra.Vantrel.AnalyticsService;

namespace Vell.Game.Analytics;

/// <summary>An analytics context of the game, with a reporter of its own for what the player gets and gives there.</summary>
public sealed class VellAnalyticsContextInstaller(string contextName = "unnamed") : Installer
{
    public static void Install(Container container, string contextName) => container.Install<VellAnalyticsContextInstaller>(contextName);

    public override void InstallBindings()
    {
        AnalyticsEventContextInstaller.Install(Container, contextName);
        Container.Bind<VellProfileModificationAnalyticsReporter>().AndInterfaces().Single();
    }
}
