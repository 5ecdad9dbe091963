/*
 * Hands the authored tile, with an empty owner ID, to the tile manager as the forced next tile.
 */
using Vell.Game.Board;

namespace Vell.Game.Battle;

public sealed class OnActionSetNextTile : Component, IActionResponder
{
    [Inject] readonly TileManager tileManager = null!;

    [Authored] public VellTileData tile = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => tileManager.ForceNextTile(new(ownerId: "", tile));
}
