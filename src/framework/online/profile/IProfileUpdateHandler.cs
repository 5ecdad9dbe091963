namespace Vell.Framework.Online;

public enum ProfileUpdateResponseAction
{
    Retry,
    Fail,
}

/// <summary>What the game makes of the server's status codes.</summary>
public interface IProfileUpdateHandler
{
    int GetStatusCodeForNumRetriesExceeded();
    int GetStatusCodeForMalformedResponse();
    ProfileUpdateResponseAction GetBehaviourForStatusCode(int statusCode);
}
