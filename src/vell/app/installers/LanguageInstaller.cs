using Vell.Framework.Localization;

namespace Vell.App;

/// <summary>The choice among the languages that the game is translated into.</summary>
public sealed class LanguageInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<LocalizationMappingInstaller>();
        Container.Rebind<ISystemLanguageMapper>().To<VellLanguageMapper>().Single();
        Container.Bind<CultureCodeService>().Single();
    }
}
