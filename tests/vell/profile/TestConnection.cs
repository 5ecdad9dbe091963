/*
 * Connects a test player to a real server by building request methods that share the player's
 * credentials. CreateRequestMethod combines the operation's URL, the wrapping and unwrapping of
 * payloads, and the HTTP method. The object passes itself in wherever credentials, retry answers,
 * input blocking or fatal errors are handled. ID and token are read from the player at each
 * access, not stored here.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;
using Vell.Server.Testing;
using Vell.Tests.Model;

namespace Vell.Tests.Profile;

/// <summary>The game's real connection to a server, for a player with a running session. Every question whether to retry is answered with yes.</summary>
sealed class TestConnection(TestPlayer player, Uri address, string keyBase) : ISessionCredentialsProvider, IRequestSystemErrorRetryPrompter,
    ISessionRequestInputBlocker, IOnlineUnrecoverableSystemErrorHandler
{
    string? ISessionCredentialsProvider.UserID => player.Id;
    string? ISessionCredentialsProvider.SessionToken => player.Token;

    /// <param name="getOperation">Returns the URL of the server's operation. Null for changes of the profile.</param>
    public ISessionRequestMethod CreateRequestMethod(Func<APIGatewayResources, string>? getOperation = null)
    {
        var encrypter = new MessageEncrypterDecrypter(keyBase);
        // One encrypter and one key provider serve both directions, so requests and responses
        // depend on the same key base and the same player's token.
        var key = new SessionTokenEncryptionKeyProvider(this);
        var parameters = new CommonSessionRequestHeaderParameters(new RuntimeBuildVersion(), new TestTime(), new BuildNumberProvider());
        // A Uri without a path is printed with a slash at its end, so the slash is cut off to give
        // a uniform base.
        var operations = new APIGatewayResources(address.ToString().TrimEnd('/'), VellOnlineEndpointCollection.APIVersion);
        string operation = getOperation == null ? operations.UpdateProfileURL : getOperation(operations);
        var config = new SessionRequestGatewayConfig(
            operation, new StandardSessionRequestPayloadWrapper(parameters, this, encrypter, key), new StandardSessionRequestPayloadUnwrapper(encrypter, key));
        return new SessionRequestMethod(new HttpRemoteMethod(operation), config, new SessionRequestMarshaller(this, this, this));
    }

    /// <summary>
    /// The promise is already resolved when it is returned, so the answer needs neither a user nor
    /// a frame.
    /// </summary>
    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(string message) => new Deferred().Resolve();
    IPromise IRequestSystemErrorRetryPrompter.PromptUserToRetry(int statusCode) => new Deferred().Resolve();
    void ISessionRequestInputBlocker.BlockInputForRequest(SessionRequest request) { }
    /// <summary>
    /// Assert.Fail throws, so the exception arises inside the code that reports the error.
    /// </summary>
    void IOnlineUnrecoverableSystemErrorHandler.HandleUnrecoverableError(int statusCode) => Assert.Fail($"The session ended with {statusCode}");
}
