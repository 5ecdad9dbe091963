namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>An asset that contains a <see cref="CellTilePattern"/>.</summary>
public sealed class GridTilePattern : Asset
{
    public CellTilePattern data = new();
}
