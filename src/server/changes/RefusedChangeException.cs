using Vell.Game.Profile;

namespace Vell.Server.Changes;

/// <summary>Ends a modification of which nothing is to remain.</summary>
sealed class RefusedChangeException(ProfileStatusCode status, string reason) : Exception(reason)
{
    public ProfileStatusCode Status => status;

    /// <summary>No honest game asks for this. The player's game ends its session.</summary>
    public static RefusedChangeException Illegal(string reason) => new(ProfileStatusCode.UpdateProfile_IllegalModificationChange, reason);

    public static RefusedChangeException Malformed(string reason) => new(ProfileStatusCode.UpdateProfile_MalformedChange, reason);
}
