namespace Vell.Framework.Online;

/// <summary>Keeps the player from using the game while a request that matters is under way.</summary>
public interface ISessionRequestInputBlocker
{
    void BlockInputForRequest(SessionRequest request);
}
