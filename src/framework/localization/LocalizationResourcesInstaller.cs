namespace Vell.Framework.Localization;

/// <summary>Adds the texts of the live content as soon as the context stands.</summary>
public sealed class LocalizationResourcesInstaller : Installer
{
    public override void InstallBindings() =>
        Container.Bind<ILocalizationXMLDocProvider>().To<AssetBundleXMLDocProvider>().Single().Eager();
}

/// <summary>The choice of the language together with the texts of the live content.</summary>
public sealed class LocalizationToolsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<LocalizationMappingInstaller>();
        Container.Install<LocalizationResourcesInstaller>();
    }
}
