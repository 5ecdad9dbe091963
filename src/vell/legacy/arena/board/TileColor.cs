/*
 * Names the five colours by which an alien's abilities are charged.
 */
namespace Vell.Legacy.Arena;

public enum TileColor
{
    blue,
    green,
    yellow,
    red,
    purple,
}
