namespace Vell.Framework.Online;

public enum RequestFailBehaviour
{
    /// <summary>The player hears of it and the game starts again.</summary>
    RestartSession,

    /// <summary>The caller gets the failed response.</summary>
    Ignore,
}

public enum RequestResponseHandleBehaviour
{
    /// <summary>Answers are delivered in the order in which the requests were made.</summary>
    HandleInOrder,
    HandleImmediately,
}

/// <summary>How the requests of one kind are packed, sent and given up.</summary>
public class SessionRequestMethodConfig(ISessionRequestPayloadWrapper payloadWrapper, ISessionRequestPayloadUnwrapper payloadUnwrapper)
{
    public ISessionRequestPayloadWrapper PayloadWrapper => payloadWrapper;
    public ISessionRequestPayloadUnwrapper PayloadUnwrapper => payloadUnwrapper;
    public RequestFailBehaviour FailBehaviour { get; set; }
    public RequestResponseHandleBehaviour ResponseHandleBehaviour { get; set; }

    /// <summary>The highest attempt, counted from 0, after which a request is sent once more by itself: 3 means five times in all.</summary>
    public int NumRetriesBeforeFail { get; set; } = 3;

    /// <summary>False: players never see anything of it, and are not asked to try again.</summary>
    public bool ShowSyncPanel { get; set; } = true;
}

/// <summary>Requests to an operation of the server, by its address.</summary>
public sealed class SessionRequestGatewayConfig(
    string methodFullURL, ISessionRequestPayloadWrapper payloadWrapper, ISessionRequestPayloadUnwrapper payloadUnwrapper)
    : SessionRequestMethodConfig(payloadWrapper, payloadUnwrapper)
{
    public string MethodFullURL => methodFullURL;
}

/// <summary>Requests to one of the server's functions, by its name.</summary>
public sealed class SessionRequestLambdaConfig(
    string functionName, ISessionRequestPayloadWrapper payloadWrapper, ISessionRequestPayloadUnwrapper payloadUnwrapper)
    : SessionRequestMethodConfig(payloadWrapper, payloadUnwrapper)
{
    public string FunctionName => functionName;
}
