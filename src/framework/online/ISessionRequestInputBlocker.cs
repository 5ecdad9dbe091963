namespace Vell.Framework.Online;

/// <summary>Blocks the player's input while a failed request is being retried.</summary>
public interface ISessionRequestInputBlocker
{
    void BlockInputForRequest(SessionRequest request);
}
