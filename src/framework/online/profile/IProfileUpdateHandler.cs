namespace Vell.Framework.Online;

public enum ProfileUpdateResponseAction
{
    Retry,
    Fail,
}

/// <summary>Decides how the game reacts to the server's status codes.</summary>
public interface IProfileUpdateHandler
{
    int GetStatusCodeForNumRetriesExceeded();
    int GetStatusCodeForMalformedResponse();
    ProfileUpdateResponseAction GetBehaviourForStatusCode(int statusCode);
}
