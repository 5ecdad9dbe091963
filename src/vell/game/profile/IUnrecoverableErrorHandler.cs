using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Reports an error from which the game can't recover, then restarts the game.</summary>
public interface IUnrecoverableErrorHandler : IOnlineUnrecoverableSystemErrorHandler
{
    void HandleUnrecoverableError(ProfileStatusCode statusCode) => HandleUnrecoverableError((int)statusCode);
}
