/*
 * Registers the online services in the container, choosing one server environment for the whole
 * game. InstallBindings binds the endpoint and the message encryption from the server address,
 * then calls InstallRequests for the ways to send requests and InstallPrompts for the panels and
 * dialogs. After that come credentials and session, and at the end the time sync with the signal
 * and the service it needs.
 */
using Vantrel.Online;
using Vell.App;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Online;

/// <summary>Binds the connection to the server: its environment, requests, session and time, and the messages to the player.</summary>
public sealed class VellOnlineInstaller(ServerAddress server, IReleaseBuildService releaseBuildService, [InjectOptional] DebugLaunchConfig? debugConfig = null) : Installer
{
    public override void InstallBindings()
    {
        var endpoints = new VellOnlineEndpointCollection(server);
        // Release builds use production, others the sandbox, but an override in the debug
        // configuration wins over both.
        var defaultSource = releaseBuildService.IsReleaseBuild ? VellOnlineEndpointSource.Production : VellOnlineEndpointSource.Sandbox;
        Container.Bind<VellOnlineEndpoint>().AndInterfaces().ToInstance(endpoints.GetEndpoint(debugConfig?.OnlineEndpointSourceOverride ?? defaultSource));
        // Made from the key base of the same server address as the endpoint, because both sides
        // have to derive the same keys.
        Container.Bind<MessageEncrypterDecrypter>().ToInstance(new(server.KeyBase));
        InstallRequests();
        InstallPrompts();

        Container.Bind<IUserProfileStoredCredentials>().To<SaveManagerUserProfileCredentialsStorage>().Single();
        Container.Bind<SessionCredentialsManager>().Single();
        // An alias, not a second binding, so that readers of the interface see the session that
        // was pushed to SessionCredentialsManager. A separate instance would have no session.
        Container.Bind<ISessionCredentialsProvider>().ToAlias<SessionCredentialsManager>();
        Container.Bind<OnlineSessionManager>().Single();
        Container.Bind<UnsentModifications>().Single();
        Container.Bind<SecretKeyGenerator>().Single();
        Container.Install<GameRetrievalItemParserRegistryInstaller>();

        // The signal and GeoLocationService come before the installer of the time sync, because
        // that service is created eagerly, has the country service injected and fires the signal.
        Container.Signals.Declare<GlobalTimeUpdatedSignal>();
        Container.Bind<GeoLocationService>().ToInstance(new());
        Container.Install<ServerTimeSyncServiceInstaller>();
    }

    void InstallRequests()
    {
        // Code that needs a remote method asks for the abstract factory on the left. The type on
        // the right decides how the request is sent, so the transport can be changed here alone.
        Container.BindFactory<APIGatewayRemoteMethodFactory>().ToFactory<HttpRemoteMethodFactory>();
        Container.BindFactory<LambdaRemoteMethodFactory>().ToFactory<FunctionRemoteMethodFactory>();
        Container.Bind<ISessionRequestMarshaller>().To<SessionRequestMarshaller>().Single();
        Container.BindFactory<APIGatewaySessionRequestMethodFactory>().ToFactory<APIGatewaySessionRequestRemoteMethodFactory>();
        Container.BindFactory<LambdaSessionRequestMethodFactory>().ToFactory<LambdaSessionRequestRemoteMethodFactory>();
        Container.Bind<CommonSessionRequestHeaderParameters>().Single();
        Container.Bind<SessionRequestMethods>().Single();
    }

    void InstallPrompts()
    {
        Container.Bind<OnlineSyncPanel>().AndInterfaces().ToComponentOfTemplate(OnlineSyncPanel.Template).Single();
        Container.Bind<StatusCodeHelper>().Single();
        Container.Bind<UserDebugDetails>().Single();
        Container.Bind<AppStoreURLMapper>().Single();
        // The modals are bound through their factories, because a dialog is made when there is
        // something to tell, with the details of that case.
        Container.Bind<OnlineRetryModal.Factory>().Single();
        Container.Bind<OnlineSyncErrorModal.Factory>().Single();
        Container.Bind<OnlineGameModal.Factory>().Single();
        Container.Bind<OnlineAppUpdateModal.Factory>().Single();
        // Both interfaces lead to one shared handler, so an error is treated alike whichever of
        // them the caller knows.
        Container.Bind<IUnrecoverableErrorHandler, IOnlineUnrecoverableSystemErrorHandler>().To<GameUnrecoverableErrorHandler>().Single();
        Container.Bind<IRequestSystemErrorRetryPrompter, IRequestRetryPrompter>().To<GameRequestRetryPrompter>().Single();
    }
}
