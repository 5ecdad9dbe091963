namespace Vell.Framework.AssetBundles;

/// <summary>Binds the services that know the type and version of this build. Flumeway is the name of the build pipeline.</summary>
public sealed class FlumewayBuildServicesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IReleaseBuildService>().To<ReleaseBuildService>().Single();
        Container.Bind<IRuntimeBuildVersion>().To<RuntimeBuildVersion>().Single();
    }
}
