using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>A rectangle of cells to keep bright, both corners included.</summary>
public sealed class OverlayGridLens : Lens
{
    public GridCoordinate BottomLeftGrid { get; private set; }
    public GridCoordinate TopRightGrid { get; private set; }

    public void LoadLens(GridCoordinate bottomLeft, GridCoordinate topRight) => (BottomLeftGrid, TopRightGrid) = (bottomLeft, topRight);
}
