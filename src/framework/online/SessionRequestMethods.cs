namespace Vell.Framework.Online;

/// <summary>Makes the requests of a running session, in the envelope that the server expects of them.</summary>
public sealed class SessionRequestMethods(
    APIGatewaySessionRequestMethodFactory gatewayMethods, LambdaSessionRequestMethodFactory functionMethods,
    CommonSessionRequestHeaderParameters commonParameters, ISessionCredentialsProvider credentials, MessageEncrypterDecrypter encrypter)
{
    /// <summary>Requests that matter: they are repeated, answered in their order, and usually the game starts again when one fails for good.</summary>
    public ISessionRequestMethod ForOperation(string address, RequestFailBehaviour failBehaviour = RequestFailBehaviour.RestartSession)
    {
        var key = new SessionTokenEncryptionKeyProvider(credentials);
        return gatewayMethods.Create(new(address, Wrapper(key), new StandardSessionRequestPayloadUnwrapper(encrypter, key)) { FailBehaviour = failBehaviour });
    }

    /// <summary>Messages beside the game, which may also fail.</summary>
    public ISessionRequestMethod ForFunction(string functionName)
    {
        var key = new UserIDEncryptionKeyProvider(credentials);
        return functionMethods.Create(new(functionName, Wrapper(key), new StandardSessionRequestPayloadUnwrapper(encrypter, key))
        {
            ResponseHandleBehaviour = RequestResponseHandleBehaviour.HandleImmediately,
            FailBehaviour = RequestFailBehaviour.Ignore,
            NumRetriesBeforeFail = 1,
            ShowSyncPanel = false,
        });
    }

    StandardSessionRequestPayloadWrapper Wrapper(IEncryptionKeyProvider key) => new(commonParameters, credentials, encrypter, key);
}
