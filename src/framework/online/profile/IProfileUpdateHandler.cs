namespace Vell.Framework.Online;

public enum ProfileUpdateResponseAction
{
    Retry,
    Fail,
}

/// <summary>Decides which status codes are worth a retry, and provides the codes for failures that the game itself detects.</summary>
public interface IProfileUpdateHandler
{
    int GetStatusCodeForNumRetriesExceeded();
    int GetStatusCodeForMalformedResponse();
    ProfileUpdateResponseAction GetBehaviourForStatusCode(int statusCode);
}
