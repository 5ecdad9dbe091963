namespace Vell.Game.Board;

public sealed class OnActionReplaceBoard : Component, IActionResponder
{
    [Inject] readonly IGridAction gridAction = null!;

    [Authored] public VellGridTilePattern gridTilePattern = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => gridAction.PopulateGrid(gridTilePattern.data);
}
