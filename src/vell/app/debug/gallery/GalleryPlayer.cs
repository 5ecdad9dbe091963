/*
 * Starts a session on the first request and builds a child container of services around its
 * result. Callers share a single promise, which settles only once the starting profile has been
 * applied or a step has failed.
 */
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
        // Also returns a pending or rejected promise, so a failed attempt isn't repeated by later
        // calls.
        if (playerServices != null) return playerServices;
        playerServices = new();
        StartRoutine(CreatePlayer(playerServices).OrReject(playerServices));
        return playerServices;
    }

    IEnumerator CreatePlayer(Deferred<Container> promise)
    {
        var session = sessions.StartNewSession();
        yield return session.ToYieldInstruction();
        // Must come before any use of the session's result, which exists only on success.
        if (session.IsRejected())
        {
            promise.Reject(session.Error);
            yield break;
        }
        // The child container binds this session's player in place of the gallery's own.
        var services = Object.Scene!.Container.CreateSubContainer(container => GalleryServices.InstallPlayer(container, session.Result), Transform);
        services.Resolve<RetrievedProfileApplier>().ApplyProfileItems(session.Result.ProfileItems);
        var startingProfile = services.Resolve<ProfileInterface>().ApplyStartingProfile();
        yield return startingProfile.ToYieldInstruction();
        if (startingProfile.IsResolved()) promise.Resolve(services);
        else promise.Reject(startingProfile.Error);
    }
}
