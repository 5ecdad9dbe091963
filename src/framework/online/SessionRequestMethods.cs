namespace Vell.Framework.Online;

/// <summary>Creates the request methods of a running session, with the wrapping and encryption that the server expects.</summary>
public sealed class SessionRequestMethods(
    APIGatewaySessionRequestMethodFactory gatewayMethods, LambdaSessionRequestMethodFactory functionMethods,
    CommonSessionRequestHeaderParameters commonParameters, ISessionCredentialsProvider credentials, MessageEncrypterDecrypter encrypter)
{
    /// <summary>
    /// For important requests: they are retried, their responses are delivered in order, and by default the game restarts if one fails for good.
    /// </summary>
    public ISessionRequestMethod ForOperation(string address, RequestFailBehaviour failBehaviour = RequestFailBehaviour.RestartSession)
    {
        var keyProvider = new SessionTokenEncryptionKeyProvider(credentials);
        return gatewayMethods.Create(new(address, CreateWrapper(keyProvider), new StandardSessionRequestPayloadUnwrapper(encrypter, keyProvider)) { FailBehaviour = failBehaviour });
    }

    /// <summary>For requests that the game doesn't depend on, such as analytics: they may fail silently.</summary>
    public ISessionRequestMethod ForFunction(string functionName)
    {
        var keyProvider = new UserIDEncryptionKeyProvider(credentials);
        return functionMethods.Create(new(functionName, CreateWrapper(keyProvider), new StandardSessionRequestPayloadUnwrapper(encrypter, keyProvider))
        {
            ResponseHandleBehaviour = RequestResponseHandleBehaviour.HandleImmediately,
            FailBehaviour = RequestFailBehaviour.Ignore,
            NumRetriesBeforeFail = 1,
            ShowSyncPanel = false,
        });
    }

    StandardSessionRequestPayloadWrapper CreateWrapper(IEncryptionKeyProvider keyProvider) => new(commonParameters, credentials, encrypter, keyProvider);
}
