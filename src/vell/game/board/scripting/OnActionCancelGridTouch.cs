namespace Vell.Game.Board;

/// <summary>Takes all tiles out of the player's hand.</summary>
public sealed class OnActionCancelGridTouch : Component, IActionResponder
{
    [Inject] readonly IGridInfo gridInfo = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => gridInfo.CellDragHandler.EndAllTouches();
}
