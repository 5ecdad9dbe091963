namespace Vell.Game.Board;

/// <summary>Makes the player drop all tiles.</summary>
public sealed class OnActionCancelGridTouch : Component, IActionResponder
{
    [Inject] readonly IGridInfo gridInfo = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => gridInfo.CellDragHandler.EndAllTouches();
}
