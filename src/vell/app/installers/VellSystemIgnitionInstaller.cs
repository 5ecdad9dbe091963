using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.App;

/// <summary>Texts, what is saved, sound and time: what a restart makes anew.</summary>
public sealed class VellSystemIgnitionInstaller : InstallerComponent
{
    /// <summary>Holds a folder for each language.</summary>
    public const string TextsFolder = "Localization";

    public override void InstallBindings()
    {
        Container.Install<TextsInstaller>(TextsFolder);
        Container.Install<SaveManagerInstaller>();
        Container.Bind<AudioPlayer>().AndInterfaces().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<MultiTouchService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Install<ActionResponderSystemBaseInstaller>();
        Container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single().Eager();
    }
}
