namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>An asset that contains a <see cref="CellTypePattern"/>.</summary>
public sealed class GridCellPattern : Asset
{
    public CellTypePattern data = new();
}
