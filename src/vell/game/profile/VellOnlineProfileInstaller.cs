/*
 * Fills the container in three steps: the requests that carry changes to the server, the stores
 * that hold the received profile, and the features built on them. The result of the session's
 * start supplies the token and modification index for the requests, and the first contents of the
 * stores.
 */
using Vantrel.Online.Profile;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Profile;

/// <summary>Binds the player's profile, as it was received at the start of the session, and the services that change it.</summary>
public sealed class VellOnlineProfileInstaller(VellOnlineEndpoint onlineEndpoint, PlayerSessionInitResult sessionInit) : Installer
{
    public override void InstallBindings()
    {
        InstallRequests();
        InstallStores();
        Container.Install<ProfileServicesInstaller>();
    }

    void InstallRequests()
    {
        var addresses = onlineEndpoint.APIGatewayResources;
        // ISessionRequestMethod is bound twice with different addresses. The WhenInjectedInto
        // conditions keep them apart, so that linking and updating each get their own.
        Container.Bind<ISessionRequestMethod>().ToGetter<SessionRequestMethods>(methods => methods.ForOperation(addresses.LinkProfileURL))
            .Single().WhenInjectedInto<UserProfileLinker>();
        Container.Bind<IUserProfileLinker>().To<UserProfileLinker>().Single();
        Container.Bind<ISessionRequestMethod>().ToGetter<SessionRequestMethods>(methods => methods.ForOperation(addresses.UpdateProfileURL))
            .Single().WhenInjectedInto<ProfileSynchronizer>();
        // Numbering continues at the index received with the session. The server ignores changes
        // while earlier indices are missing, so starting too high would lose them.
        Container.Bind<ProfileSynchronizerConfig>().ToInstance(new()
        {
            SessionToken = sessionInit.SessionToken,
            NextModificationIndex = sessionInit.NextProfileModificationIndex,
        });
        Container.Install<GameResponseItemParserRegistryInstaller>();
        Container.Bind<IProfileUpdateHandler>().To<GameProfileUpdateHandler>().Single();
        Container.Bind<ProfileSynchronizer>().Single();
        // Needs an object of its own because it is a component: its Frame method sends the
        // requests and handles the responses.
        Container.Bind<ProfileModificationRequester>().ToNewComponentOnNewObject().Single();
        Container.Bind<GameProfileRequestFactory>().Single();
    }

    void InstallStores()
    {
        var profile = sessionInit.ProfileItems;
        Container.Bind<RetrievedProfileApplier>().Single();
        // A profile without a key-value item starts with an empty container instead of null.
        Container.Bind<MutableProfileKeyValueStore>().AndInterfaces()
            .ToInstance(new(profile.GetFirst<ProfileRetrievalItemKeyValueCollection>()?.KeyValueDataContainer ?? new MutableDataContainer()));
        Container.Bind<VellMutableUserTags>().AndInterfaces().ToInstance(sessionInit.UserTags);
        Container.Bind<MutableCustomItemStore>().AndInterfaces().ToInstance(new(profile.EnumerateAll<ProfileRetrievalItemCustomItem>().Select(static item => item.Parameters)));
        Container.Bind<GameTypedCustomItemInterfaceFactory>().Single();
    }
}
