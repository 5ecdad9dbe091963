using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>Binds the choice among the languages that the game is translated into, and registers the markup that their texts may use.</summary>
public sealed class LanguageInstaller : Installer
{
    public override void InstallBindings()
    {
        KitMarkup.Register(World.Current.Typography);
        Container.Install<LocalizationMappingInstaller>();
        Container.Rebind<ISystemLanguageMapper>().To<VellLanguageMapper>().Single();
        Container.Bind<CultureCodeService>().Single();
    }
}
