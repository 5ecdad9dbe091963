namespace Vell.Game.Profile;

/// <summary>Marks of an account that the game itself knows; the server is told the member's name.</summary>
public enum VellUserTag
{
    secured = 0,
    inorganic = 3,
    adwatcher = 4,
    spendertier = 5,
    age = 6,
}
