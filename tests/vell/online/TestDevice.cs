using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Tests.Online;

/// <summary>A device with the game's online services and nothing else. Every question whether to retry is answered with no.</summary>
sealed class TestDevice : IDisposable, IRequestSystemErrorRetryPrompter, ISessionRequestInputBlocker, IOnlineUnrecoverableSystemErrorHandler
{
    readonly ServerAddress server;
    Container container;

    public TestDevice(ServerAddress server)
    {
        this.server = server;
        container = StartGame();
    }

    public TestWorld Test { get; } = new();
    public StoredAccount Account { get; } = new();

    /// <summary>The status code of the last error after which the real game would restart. Null if there was none.</summary>
    public int? LastFailure { get; private set; }
    public SessionCredentialsManager Credentials => container.Resolve<SessionCredentialsManager>();
    public OnlineSessionManager Sessions => container.Resolve<OnlineSessionManager>();
    public UnsentModifications Unsent => container.Resolve<UnsentModifications>();

    public UserProfileLinker CreateLinker(VellMutableUserTags tags) => new(Account, tags, new(),
        container.Resolve<SessionRequestMethods>().ForOperation(container.Resolve<VellOnlineEndpoint>().APIGatewayResources.LinkProfileURL));

    /// <summary>Starts the game again, with everything that this device has stored.</summary>
    public void Restart() => container = StartGame();

    /// <summary>Steps until the promise is settled, but for at most 10 seconds.</summary>
    public T Wait<T>(T promise) where T : IPromise
    {
        for (int i = 0; i < 600 && promise.IsPending(); i++) Test.Step();
        return promise;
    }

    public void Dispose()
    {
        // Closes the save files first, because the world deletes their folder.
        container.Resolve<VellSaveManager>().Dispose();
        Test.Dispose();
    }

    Container StartGame()
    {
        Test.World.MakeCurrent();
        var services = new Container(Test.Scene.Container, "Device");
        services.Install<FlumewayBuildServicesInstaller>();
        services.Bind<IBuildNumber>().To<BuildNumberProvider>().Single();
        services.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
        services.Install<SaveManagerInstaller>();
        services.Install<VellOnlineInstaller>(server);
        services.Rebind<IUserProfileStoredCredentials>().ToInstance(Account);
        services.Rebind<IRequestSystemErrorRetryPrompter>().ToInstance(this);
        services.Rebind<ISessionRequestInputBlocker>().ToInstance(this);
        services.Rebind<IOnlineUnrecoverableSystemErrorHandler>().ToInstance(this);
        return services;
    }

    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(string message) => throw new NotSupportedException();
    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(int statusCode) => new Deferred().Reject(null);
    void ISessionRequestInputBlocker.BlockInputForRequest(SessionRequest request) { }
    void IOnlineUnrecoverableSystemErrorHandler.HandleUnrecoverableError(int statusCode) => LastFailure = statusCode;

    public sealed class StoredAccount : IUserProfileStoredCredentials
    {
        public bool HasStoredCredentials => StoredUserID != null;
        public string? StoredUserID { get; private set; }
        public string? StoredSecretKey { get; private set; }
        public string? NextSecretKey { get; private set; }
        public void StoreNextSecretKey(string secretKey) => NextSecretKey = secretKey;
        public void StoreNewCredentials(string userID, string secretKey) => (StoredUserID, StoredSecretKey, NextSecretKey) = (userID, secretKey, null);
        public void EraseCredentials() => (StoredUserID, StoredSecretKey, NextSecretKey) = (null, null, null);
    }
}
