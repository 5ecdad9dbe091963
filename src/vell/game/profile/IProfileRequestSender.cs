using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Profile;

/// <summary>Where features hand in the requests that they have filled themselves.</summary>
public interface IProfileRequestSender
{
    /// <summary>Resolves when the answer has been applied to the player's collection.</summary>
    IPromise<GameProfileModificationResponse> SendCustomRequest(GameProfileModificationRequest request);
}
