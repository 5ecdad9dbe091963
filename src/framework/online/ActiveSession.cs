using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Online;

/// <summary>The credentials of the player's session, and an event for its end.</summary>
public sealed class ActiveSession
{
    readonly Deferred end = new();

    public string? UserID { get; set; }
    public string? SessionToken { get; set; }
    public bool IsFinished => !end.IsPending();

    public void Finish()
    {
        if (!IsFinished) end.Resolve();
    }

    /// <summary>Calls the action when the session ends, or at once if it has ended already.</summary>
    public void Always(Action action) => end.Always(action);
}
