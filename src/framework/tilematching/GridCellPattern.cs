namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public sealed class GridCellPattern : Asset
{
    public CellTypePattern data = new();
}
