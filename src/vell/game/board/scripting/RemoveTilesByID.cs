/*
 * Hands the authored kind of tile to the board's removal by ID at each dispatched response.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

public sealed class RemoveTilesByID : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    [Authored] public TileID tileID = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => gridAction.RemoveAllTilesOType(tileID);
}
