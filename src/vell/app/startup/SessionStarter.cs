using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.App;

/// <summary>
/// Starts the player's session as soon as it is created, after sending what the last session left unsent.
/// If the server refuses the account, the player is asked for another one.
/// </summary>
public sealed class SessionStarter
{
    public SessionStarter(
        OnlineSessionManager sessionManager, Deferred<PlayerSessionInitResult> sessionDeferred, OnlineInvalidCredentialsModal.Factory modalFac,
        UnsentModifications unsentModifications) =>
        unsentModifications.Deliver().Then(() => sessionManager.StartNewSession())
            .Done(session => sessionDeferred.Resolve(session))
            .Fail(error =>
            {
                if (error is SessionInitInvalidCredentialsException) modalFac.Create();
                else sessionDeferred.Reject(error);
            });
}
