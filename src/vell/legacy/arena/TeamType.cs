/*
 * Tells the player's side of a match from the computer's.
 */
namespace Vell.Legacy.Arena;

public enum TeamType
{
    Player,
    AI,
}
