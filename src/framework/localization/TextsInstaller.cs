namespace Vell.Framework.Localization;

/// <summary>Binds the built-in texts of the chosen language, and the services that provide texts and images. The given content folder contains one folder for each language.</summary>
public sealed class TextsInstaller(string folder) : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LocalizationService>().Single();
        Container.Bind<LocalizationHelper>().Single();
        Container.Bind<GeneralLocalizationXMLParser>().AndInterfaces().Single();
        Container.Bind<ILocalizationAssetLocationMapper>().ToInstance(new LocalizationMapper(folder));
        Container.Bind<ILocalizationResourceLoader>().To<LocalizationResourceLoader>().Single();
        Container.Bind<ILocalizationXMLDocProvider>().To<ResourcesXMLDocProvider>().Single().Eager();
    }
}
