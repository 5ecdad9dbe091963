namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Does nothing in builds without the network's library and an account.</summary>
public sealed class FreeWheelInstaller([InjectOptional] IFreeWheelPlugin? plugin) : Installer
{
    public override void InstallBindings()
    {
        if (plugin == null || World.Current.Resources.TryLoad<FreeWheelSettings>(FreeWheelSettings.ResourcePath) is not { } settings) return;
        Container.Bind<IAdServer>().ToInstance(new FreeWheelAdServer(plugin, settings));
    }
}
