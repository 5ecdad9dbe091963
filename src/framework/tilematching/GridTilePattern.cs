namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public sealed class GridTilePattern : Asset
{
    public CellTilePattern data = new();
}
