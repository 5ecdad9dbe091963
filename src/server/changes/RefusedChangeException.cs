using Vell.Game.Profile;

namespace Vell.Server.Changes;

/// <summary>Thrown to refuse a modification and undo all of its changes.</summary>
sealed class RefusedChangeException(ProfileStatusCode status, string reason) : Exception(reason)
{
    public ProfileStatusCode Status => status;

    /// <summary>For requests that no honest game makes. The game ends its session in response.</summary>
    public static RefusedChangeException Illegal(string reason) => new(ProfileStatusCode.UpdateProfile_IllegalModificationChange, reason);

    /// <summary>For invalid data. The game repeats the modification a few times before it ends its session.</summary>
    public static RefusedChangeException Malformed(string reason) => new(ProfileStatusCode.UpdateProfile_MalformedChange, reason);
}
