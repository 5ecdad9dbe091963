/*
 * Names five tile colours, numbered in order from 0 to 4.
 */
namespace Vell.Game.Model;

public enum TileColor
{
    blue,
    green,
    yellow,
    red,
    purple,
}
