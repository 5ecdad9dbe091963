using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

public delegate void SessionRequestSentDelegate(SessionRequest request);

/// <summary>Sends the requests of all methods and delivers their answers.</summary>
public interface ISessionRequestMarshaller
{
    void SendSessionRequest(SessionRequest request);

    /// <summary>At each sending, repeated ones included.</summary>
    event SessionRequestSentDelegate? OnSessionRequestSent;
}

/// <summary>Ends the session after a failure that it can't go on from.</summary>
public interface IOnlineUnrecoverableSystemErrorHandler
{
    void HandleUnrecoverableError(int statusCode);
}

/// <summary>Asks the player whether to try again: the promise resolves for yes and is rejected for no.</summary>
public interface IRequestSystemErrorRetryPrompter
{
    IPromise PromptUserToRetry(string message);
    IPromise PromptUserToRetry(int statusCode);
}

/// <summary>Shows what the server wants to tell the player.</summary>
public interface IServerMessageHandler
{
    /// <summary>False when the response carries no message.</summary>
    bool TryParseAndShowServerMessage(IDataContainer? responseData, int statusCode);
}
