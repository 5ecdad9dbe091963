/*
 * Maps each side to its opponent, as when finding a hit's attacker.
 */
namespace Vell.Game.Battle;

public static class SideExtensions
{
    public static Side Opposite(this Side side) => side == Side.Left ? Side.Right : Side.Left;
}
