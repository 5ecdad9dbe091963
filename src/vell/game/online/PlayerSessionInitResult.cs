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

/// <summary>A started session with all that the server knows of the player. When the game must be updated first, there is only that.</summary>
public sealed class PlayerSessionInitResult
{
    VellMutableUserTags? userTags;

    public string? UserID { get; init; }
    public bool IsNewUser => NewUserSecretKey != null;

    /// <summary>The device has just taken over an account that existed before.</summary>
    public bool IsNewlyLinkedToAccount { get; init; }
    public string SessionToken { get; init; } = "";
    public int SessionNumber { get; init; }
    public double TotalSecondsPlayed { get; init; }
    public AppUpdateState UpdateState { get; init; }
    public string LatestAvailableAppVersion { get; init; } = "";
    public IDataContainer RawProfileDataContainer { get; init; } = new MutableDataContainer();
    public ProfileItemCollection<IGameProfileRetrievalItem> ProfileItems { get; init; } = new();

    /// <summary>The one set for the whole session.</summary>
    public VellMutableUserTags UserTags =>
        userTags ??= new(ProfileItems.EnumerateAll<ProfileRetrievalItemUserTag>().Select(tag => tag.TagAndValue));
    public int NextProfileModificationIndex { get; init; }

    /// <summary>Only of a new player, whose credentials are stored once the first profile has been sent.</summary>
    public string? NewUserSecretKey { get; init; }
}
