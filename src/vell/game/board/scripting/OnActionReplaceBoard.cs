namespace Vell.Game.Board;

/// <summary>Replaces all tiles of the board with those of a pattern.</summary>
public sealed class OnActionReplaceBoard : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    [Authored] public VellGridTilePattern gridTilePattern = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => gridAction.PopulateGrid(gridTilePattern.data);
}
