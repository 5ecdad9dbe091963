using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;

namespace Vell.App;

/// <summary>Starts the player's session as soon as it is made. When the server refuses the account, the player is asked who they are.</summary>
public sealed class SessionStarter
{
    public SessionStarter(OnlineSessionManager sessionManager, Deferred<PlayerSessionInitResult> deferred, OnlineInvalidCredentialsModal.Factory modalFac) =>
        sessionManager.StartNewSession()
            .Done(session => deferred.Resolve(session))
            .Fail(error =>
            {
                if (error is SessionInitInvalidCredentialsException) modalFac.Create();
                else deferred.Reject(error);
            });
}
