using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Framework.SaveLoad;

namespace Vell.App;

/// <summary>Texts, what is saved, sound and time: what a restart makes anew.</summary>
public sealed class VellSystemIgnitionInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<LocalizationService>().Single();
        Container.Bind<LocalizationHelper>().Single();
        Container.Bind<GeneralLocalizationXMLParser>().AndInterfaces().Single();
        Container.Bind<ILocalizationAssetLocationMapper>().ToInstance(new LocalizationMapper("Localization"));
        Container.Bind<ILocalizationResourceLoader>().To<LocalizationResourceLoader>().Single();
        Container.Bind<ILocalizationXMLDocProvider>().To<ResourcesXMLDocProvider>().Single().Eager();
        Container.Bind<ISaveStackConfigMapper>().ToMethod(static _ => new VellSaveStackConfigMapper(World.Current.Device.DataFolder)).Single();
        Container.Install<RedundantSaveStackInstaller>();
        Container.Bind<VellSaveManager>().AndInterfaces().Single().Eager();
        Container.Bind<AudioPlayer>().AndInterfaces().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<MultiTouchService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Install<ActionResponderSystemBaseInstaller>();
        Container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single().Eager();
    }
}
