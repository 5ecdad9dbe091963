using Kestra.Vantrel;

namespace Vell.Framework.Localization;

/// <summary>Binds the region that the device is set to.</summary>
public sealed class DeviceLocaleInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<DeviceLocale>().ToInstance(new(Device.CurrentRegion));
}
