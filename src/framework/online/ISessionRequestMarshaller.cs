using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

public delegate void SessionRequestSentDelegate(SessionRequest request);

/// <summary>Sends all session requests and delivers their responses.</summary>
public interface ISessionRequestMarshaller
{
    void SendSessionRequest(SessionRequest request);

    /// <summary>Raised each time a request is sent, retries included.</summary>
    event SessionRequestSentDelegate? OnSessionRequestSent;
}

/// <summary>Ends the session after an error that the game can't recover from.</summary>
public interface IOnlineUnrecoverableSystemErrorHandler
{
    void HandleUnrecoverableError(int statusCode);
}

/// <summary>Asks the player whether to retry. The promise resolves if the player agrees and is rejected otherwise.</summary>
public interface IRequestSystemErrorRetryPrompter
{
    IPromise PromptUserToRetry(string message);
    IPromise PromptUserToRetry(int statusCode);
}

/// <summary>Shows messages from the server to the player.</summary>
public interface IServerMessageHandler
{
    /// <summary>Returns false if the response contains no message.</summary>
    bool TryParseAndShowServerMessage(IDataContainer? responseData, int statusCode);
}
