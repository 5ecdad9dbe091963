namespace Kestra.Vantrel.UserAttribution;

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
