using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>Binds the services of this ad network, if the build has its library and an account.</summary>
public sealed class AdMobInstaller([InjectOptional] IAdMobLibrary? library) : Installer
{
    public override void InstallBindings()
    {
        if (library == null || World.Current.Resources.TryLoad<AdMobSettings>(AdMobSettings.ResourcePath) is not { } settings) return;
        Container.Bind<IAdMobPlacementCache>().To<GeneralAdMobPlacementCache>().Single();
        Container.Bind<AdMobCacheService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<IAdMobService>().ToInstance(new AdMobService(library, settings));
        Container.Bind<IAdServer>().Id("admob").To<AdmobAdServer>().Single();
    }
}
