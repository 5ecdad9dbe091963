using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Profile;

/// <summary>Sends requests that features have filled themselves.</summary>
public interface IProfileRequestSender
{
    /// <summary>Resolves once the response has been applied to the player's inventory.</summary>
    IPromise<GameProfileModificationResponse> SendCustomRequest(GameProfileModificationRequest request);
}
