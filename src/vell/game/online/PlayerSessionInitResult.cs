using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Online;

public enum AppUpdateState
{
    UpToDate,
    UpdateAvailable,
    UpdateRequired,
}

/// <summary>
/// A started session with everything that the server knows about the player. If the game must be updated first, it contains only the user id and the update.
/// </summary>
public sealed class PlayerSessionInitResult
{
    VellMutableUserTags? userTags;

    public string? UserID { get; init; }
    public bool IsNewUser => NewUserSecretKey != null;

    /// <summary>Whether the device has just taken over an existing account.</summary>
    public bool IsNewlyLinkedToAccount { get; init; }
    public string SessionToken { get; init; } = "";

    /// <summary>The number of sessions that the account has had, including this one.</summary>
    public int SessionNumber { get; init; }
    public double TotalSecondsPlayed { get; init; }
    public AppUpdateState UpdateState { get; init; }
    public string LatestAvailableAppVersion { get; init; } = "";
    public IDataContainer RawProfileDataContainer { get; init; } = new MutableDataContainer();
    public ProfileItemCollection<IGameProfileRetrievalItem> ProfileItems { get; init; } = new();

    /// <summary>Returns the same object for the whole session.</summary>
    public VellMutableUserTags UserTags =>
        userTags ??= new(ProfileItems.EnumerateAll<ProfileRetrievalItemUserTag>().Select(tag => tag.TagAndValue));

    /// <summary>The number that the server expects for the next change to the profile.</summary>
    public int NextProfileModificationIndex { get; init; }

    /// <summary>Only set for a new player, whose credentials are stored once the first profile has been sent.</summary>
    public string? NewUserSecretKey { get; init; }
}
