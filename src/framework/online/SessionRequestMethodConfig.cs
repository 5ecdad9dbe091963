namespace Vell.Framework.Online;

public enum RequestFailBehaviour
{
    /// <summary>The player is shown an error and the game restarts.</summary>
    RestartSession,

    /// <summary>The caller gets the failed response.</summary>
    Ignore,
}

public enum RequestResponseHandleBehaviour
{
    /// <summary>Responses are delivered in the order in which the requests were made.</summary>
    HandleInOrder,
    HandleImmediately,
}

/// <summary>How requests of one kind are wrapped, sent and retried.</summary>
public class SessionRequestMethodConfig(ISessionRequestPayloadWrapper payloadWrapper, ISessionRequestPayloadUnwrapper payloadUnwrapper)
{
    public ISessionRequestPayloadWrapper PayloadWrapper => payloadWrapper;
    public ISessionRequestPayloadUnwrapper PayloadUnwrapper => payloadUnwrapper;
    public RequestFailBehaviour FailBehaviour { get; set; }
    public RequestResponseHandleBehaviour ResponseHandleBehaviour { get; set; }

    /// <summary>The highest attempt, counted from 0, that is followed by an automatic retry: with 3, a request is sent up to five times.</summary>
    public int NumRetriesBeforeFail { get; set; } = 3;

    /// <summary>Whether the player is asked to retry when the automatic retries of a lost request haven't helped.</summary>
    public bool ShowSyncPanel { get; set; } = true;
}

/// <summary>Settings for requests to an operation that has its own URL.</summary>
public sealed class SessionRequestGatewayConfig(
    string methodFullURL, ISessionRequestPayloadWrapper payloadWrapper, ISessionRequestPayloadUnwrapper payloadUnwrapper)
    : SessionRequestMethodConfig(payloadWrapper, payloadUnwrapper)
{
    public string MethodFullURL => methodFullURL;
}

/// <summary>Settings for requests to a named server function.</summary>
public sealed class SessionRequestLambdaConfig(
    string functionName, ISessionRequestPayloadWrapper payloadWrapper, ISessionRequestPayloadUnwrapper payloadUnwrapper)
    : SessionRequestMethodConfig(payloadWrapper, payloadUnwrapper)
{
    public string FunctionName => functionName;
}
