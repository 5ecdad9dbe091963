namespace Vell.Game.Profile;

/// <summary>The account tags that the game itself uses. The server receives the member's name.</summary>
public enum VellUserTag
{
    /// <summary>The account has a password.</summary>
    secured = 0,

    /// <summary>The player came to the game through an advertisement.</summary>
    inorganic = 3,

    /// <summary>Whether the player watches rewarded videos.</summary>
    adwatcher = 4,

    /// <summary>The size of the largest purchase so far.</summary>
    spendertier = 5,

    /// <summary>Whether the player is old enough for features with an age limit.</summary>
    age = 6,
}
