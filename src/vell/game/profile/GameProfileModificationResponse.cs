namespace Vell.Game.Profile;

/// <summary>The server's answer to one change of the profile.</summary>
public sealed class GameProfileModificationResponse(int statusCode)
{
    public int StatusCode => statusCode;
}
