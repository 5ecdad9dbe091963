namespace Vell.Game.Profile;

/// <summary>The account tags that the game itself uses. The server receives the member's name.</summary>
public enum VellUserTag
{
    secured = 0,
    inorganic = 3,
    adwatcher = 4,
    spendertier = 5,
    age = 6,
}
