namespace Kestra.Vantrel.UserAttribution;

/// <summary>Whether an advertisement led the player to the game (inorganic) or not (organic).</summary>
public enum UserAttributionStatus
{
    Organic,
    Inorganic,
}

/// <summary>How the player found the game. Without a campaign, both texts are empty.</summary>
public sealed class UserAttributionDetails
{
    public UserAttributionStatus Status { get; set; }
    public string Campaign { get; set; } = "";
    public string MediaSource { get; set; } = "";
}
