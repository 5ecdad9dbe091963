namespace Vell.Framework.Localization;

/// <summary>The choice of the language, with the framework's own mapper; a game rebinds that.</summary>
public sealed class LocalizationMappingInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LocalizationLanguageProvider>().Single();
        Container.Bind<ISystemLanguageMapper>().To<LanguageMapper>();
    }
}
