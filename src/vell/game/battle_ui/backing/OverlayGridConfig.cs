using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Darkens everything but some cells while it is enabled.</summary>
public sealed class OverlayGridConfig : LensConfig
{
    [Inject] readonly OverlayGrid overlayGrid = null!;

    [Authored] public GridCoordinate bottomLeftGrid, topRightGrid;

    protected override Lens Request() => overlayGrid.RequestLens(bottomLeftGrid, topRightGrid);
}
