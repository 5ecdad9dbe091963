/*
 * Tells the player's team apart from the one of the AI.
 */
namespace Vell.Game.Battle;

public enum TeamType
{
    Player,
    AI,
}
