/*
 * Keeps the one active session, from which the user id and token are read. PushNewSession finishes
 * a session that is still active before it takes the new one, and a session removes itself from
 * the field once it settles.
 */
using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>The credentials of the active session. Without a session, only the id of the stored account.</summary>
public sealed class SessionCredentialsManager(IUserProfileStoredCredentials storedCredentials) : ISessionCredentialsProvider
{
    ActiveSession? activeSession;

    public string? UserID =>
        activeSession != null ? activeSession.UserID : storedCredentials.HasStoredCredentials ? storedCredentials.StoredUserID : null;
    public string? SessionToken => activeSession?.SessionToken;

    public ActiveSession? GetActiveSession() => activeSession;

    public void PushNewSession(ActiveSession session)
    {
        if (activeSession != null)
        {
            Snitch.LogError("Pushing new active session when there was already a session! Ending the previous session.");
            activeSession.Finish();
        }
        activeSession = session;
        session.Always(() =>
        {
            // A replaced session may settle after its successor was stored, and must not clear
            // that one.
            if (activeSession == session) activeSession = null;
        });
    }
}
