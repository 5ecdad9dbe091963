using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Tells the player of a failure that the game can't go on from, and starts the game again.</summary>
public interface IUnrecoverableErrorHandler : IOnlineUnrecoverableSystemErrorHandler
{
    void HandleUnrecoverableError(ProfileStatusCode statusCode) => HandleUnrecoverableError((int)statusCode);
}
