namespace Vell.Framework.AssetBundles;

/// <summary>What kind of build this is and which version.</summary>
public sealed class FlumewayBuildServicesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IReleaseBuildService>().To<ReleaseBuildService>().Single();
        Container.Bind<IRuntimeBuildVersion>().To<RuntimeBuildVersion>().Single();
    }
}
