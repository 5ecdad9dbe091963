using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Tests.Online;

/// <summary>A device with the game's connection and nothing else. Nobody sits before it: questions are answered with no.</summary>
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
    public int? LastFailure { get; private set; }
    public SessionCredentialsManager Credentials => container.Resolve<SessionCredentialsManager>();
    public OnlineSessionManager Sessions => container.Resolve<OnlineSessionManager>();

    public UnsentModifications Unsent => container.Resolve<UnsentModifications>();

    public UserProfileLinker Linker(VellMutableUserTags tags) => new(Account, tags, new(),
        container.Resolve<SessionRequestMethods>().ForOperation(container.Resolve<VellOnlineEndpoint>().APIGatewayResources.LinkProfileURL));

    /// <summary>The game is closed and started again; what is stored stays.</summary>
    public void Restart() => container = StartGame();

    /// <summary>Steps until there is an answer, or none can come any more.</summary>
    public T Wait<T>(T promise) where T : IPromise
    {
        for (int i = 0; i < 20 && promise.IsPending(); i++) Test.Step();
        return promise;
    }

    public void Dispose()
    {
        // Its folder goes with the world.
        container.Resolve<VellSaveManager>().Dispose();
        Test.Dispose();
    }

    Container StartGame()
    {
        Test.World.MakeCurrent();
        var started = new Container(Test.Scene.Container, "Device");
        started.Install<FlumewayBuildServicesInstaller>();
        started.Bind<IBuildNumber>().To<BuildNumberProvider>().Single();
        started.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
        started.Install<SaveManagerInstaller>();
        started.Install<VellOnlineInstaller>(server);
        started.Rebind<IUserProfileStoredCredentials>().ToInstance(Account);
        started.Rebind<IRequestSystemErrorRetryPrompter>().ToInstance(this);
        started.Rebind<ISessionRequestInputBlocker>().ToInstance(this);
        started.Rebind<IOnlineUnrecoverableSystemErrorHandler>().ToInstance(this);
        return started;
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
