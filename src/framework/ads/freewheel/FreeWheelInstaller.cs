namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Binds this ad network, if the build has its library and an account.</summary>
public sealed class FreeWheelInstaller([InjectOptional] IFreeWheelPlugin? plugin) : Installer
{
    public override void InstallBindings()
    {
        if (plugin == null || World.Current.Resources.TryLoad<FreeWheelSettings>(FreeWheelSettings.ResourcePath) is not { } settings) return;
        Container.Bind<IAdServer>().Id("freewheel").ToInstance(new FreeWheelAdServer(plugin, settings));
    }
}
