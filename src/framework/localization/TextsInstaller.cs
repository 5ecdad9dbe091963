namespace Vell.Framework.Localization;

/// <summary>The texts of the chosen language, from a folder of the game's content with a folder for each language.</summary>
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
