using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.App.Debug;

/// <summary>A new player on the real server, for pages that need one. They share it.</summary>
sealed class GalleryPlayer : Component
{
    [Inject] readonly OnlineSessionManager sessions = null!;

    Deferred<Container>? playerServices;

    /// <summary>The services around the player; rejected when there is no server.</summary>
    public IPromise<Container> GetServices()
    {
        if (playerServices != null) return playerServices;
        playerServices = new();
        StartRoutine(Start(playerServices).OrReject(playerServices));
        return playerServices;
    }

    IEnumerator Start(Deferred<Container> met)
    {
        var session = sessions.StartNewSession();
        yield return session.ToYieldInstruction();
        if (session.IsRejected())
        {
            met.Reject(session.Error);
            yield break;
        }
        var services = Object.Scene!.Container.CreateSubContainer(container => GalleryServices.InstallPlayer(container, session.Result), Transform);
        services.Resolve<RetrievedProfileApplier>().ApplyProfileItems(session.Result.ProfileItems);
        var start = services.Resolve<ProfileInterface>().ApplyStartingProfile();
        yield return start.ToYieldInstruction();
        if (start.IsResolved()) met.Resolve(services);
        else met.Reject(start.Error);
    }
}
