using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.App.Debug;

/// <summary>A new player on the real server. All pages that need one share it.</summary>
sealed class GalleryPlayer : Component
{
    [Inject] readonly OnlineSessionManager sessions = null!;

    Deferred<Container>? playerServices;

    /// <summary>Returns the player's services. The promise is rejected if there is no server.</summary>
    public IPromise<Container> GetServices()
    {
        if (playerServices != null) return playerServices;
        playerServices = new();
        StartRoutine(Start(playerServices).OrReject(playerServices));
        return playerServices;
    }

    IEnumerator Start(Deferred<Container> promise)
    {
        var session = sessions.StartNewSession();
        yield return session.ToYieldInstruction();
        if (session.IsRejected())
        {
            promise.Reject(session.Error);
            yield break;
        }
        var services = Object.Scene!.Container.CreateSubContainer(container => GalleryServices.InstallPlayer(container, session.Result), Transform);
        services.Resolve<RetrievedProfileApplier>().ApplyProfileItems(session.Result.ProfileItems);
        var start = services.Resolve<ProfileInterface>().ApplyStartingProfile();
        yield return start.ToYieldInstruction();
        if (start.IsResolved()) promise.Resolve(services);
        else promise.Reject(start.Error);
    }
}
