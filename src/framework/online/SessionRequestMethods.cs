namespace Vell.Framework.Online;

/// <summary>Creates the request methods of a running session, with the wrapping and encryption that the server expects.</summary>
public sealed class SessionRequestMethods(
    APIGatewaySessionRequestMethodFactory gatewayMethods, LambdaSessionRequestMethodFactory functionMethods,
    CommonSessionRequestHeaderParameters commonParameters, ISessionCredentialsProvider credentials, MessageEncrypterDecrypter encrypter)
{
    /// <summary>For important requests: they are retried and answered in order, and by default the game restarts if one fails for good.</summary>
    public ISessionRequestMethod ForOperation(string address, RequestFailBehaviour failBehaviour = RequestFailBehaviour.RestartSession)
    {
        var key = new SessionTokenEncryptionKeyProvider(credentials);
        return gatewayMethods.Create(new(address, Wrapper(key), new StandardSessionRequestPayloadUnwrapper(encrypter, key)) { FailBehaviour = failBehaviour });
    }

    /// <summary>For requests that the game doesn't depend on, such as analytics: they may fail silently.</summary>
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
