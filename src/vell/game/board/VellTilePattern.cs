using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>The first tiles of a board. Cells without one get a random tile.</summary>
public sealed class VellTilePattern : GenericGridPattern<VellTileData?>
{
    public VellTilePattern() { }

    public VellTilePattern(int width, int height) : base(width, height) { }

    /// <summary>Returns a pattern of the same size in which every cell can hold a tile.</summary>
    public CellTypePattern GenerateGridCellTypePattern()
    {
        var pattern = new CellTypePattern(Width, Height);
        Array.Fill(pattern.Grid, GridCellType.valid);
        return pattern;
    }
}

/// <summary>The asset that contains a <see cref="VellTilePattern"/>.</summary>
public sealed class VellGridTilePattern : Asset
{
    public VellTilePattern data = new();
}
