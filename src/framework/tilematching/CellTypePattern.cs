namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public enum GridCellType { invalid = 0, valid = 1 }

/// <summary>Which cells a board has, or which cells of it are meant.</summary>
public sealed class CellTypePattern : GenericGridPattern<GridCellType>
{
    public CellTypePattern() { }

    public CellTypePattern(int width, int height) : base(width, height) { }
}
