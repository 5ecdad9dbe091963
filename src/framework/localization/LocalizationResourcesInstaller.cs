namespace Vell.Framework.Localization;

/// <summary>Adds the texts of the live content as soon as the container is complete.</summary>
public sealed class LocalizationResourcesInstaller : Installer
{
    public override void InstallBindings() =>
        Container.Bind<ILocalizationXMLDocProvider>().To<AssetBundleXMLDocProvider>().Single().Eager();
}

/// <summary>Binds the choice of the language and the texts of the live content. Not used by the game.</summary>
public sealed class LocalizationToolsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<LocalizationMappingInstaller>();
        Container.Install<LocalizationResourcesInstaller>();
    }
}
