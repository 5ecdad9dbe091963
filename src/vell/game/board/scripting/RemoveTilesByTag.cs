/*
 * Hands the authored tag to the board's removal by tag at each dispatched response.
 */
namespace Vell.Game.Board;

public sealed class RemoveTilesByTag : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    [Authored] public TileTags tileTag;

    public void DispatchEvent(IVantrelWrapper? extras) => gridAction.RemoveAllTilesWithTag(tileTag);
}
