/*
 * Registers the profile interface, the features around it and the currency converter, each as a
 * single binding. VellOnlineProfileInstaller installs it last, after the requests and the stores.
 */
using Vell.Game.LiveEvents;

namespace Vell.Game.Profile;

/// <summary>Binds the interface to the player's profile, and the features that use it.</summary>
public sealed class ProfileServicesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ICurrencyConverter>().To<HardCodedCurrencyConverter>().Single();
        Container.Install<ChallengesInstaller>();
        // Bound under its interfaces too, so that a class asking only for one of them shares this
        // instance.
        Container.Bind<ProfileInterface>().AndInterfaces().Single();
        Container.Bind<ProfileAttributes>().Single();
        Container.Bind<InventoryManagementProfileInterface>().Single();
        Container.Bind<UserTagProfileInterface>().Single();
        Container.Bind<AgeGateProfileInterface>().Single();
        Container.Bind<AgeGateModal.Factory>().Single();
        Container.Bind<BoostImprovementRequester>().Single();
        Container.Bind<ItemAutosellService>().Single();
        Container.Bind<PersistantPreferenceManager>().Single();
        Container.Bind<GameCodeRedeemInterface>().Single();
    }
}
