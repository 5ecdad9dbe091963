namespace Vell.Framework.Localization;

/// <summary>Binds the choice of the language, with the framework's default mapper. Games can rebind the mapper.</summary>
public sealed class LocalizationMappingInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LocalizationLanguageProvider>().Single();
        Container.Bind<ISystemLanguageMapper>().To<LanguageMapper>();
    }
}
