using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>The tiles that a board begins with; chance decides where none is given.</summary>
public sealed class VellTilePattern : GenericGridPattern<VellTileData?>
{
    public VellTilePattern() { }

    public VellTilePattern(int width, int height) : base(width, height) { }

    /// <summary>A full board of the same size.</summary>
    public CellTypePattern GenerateGridCellTypePattern()
    {
        var pattern = new CellTypePattern(Width, Height);
        Array.Fill(pattern.Grid, GridCellType.valid);
        return pattern;
    }
}

public sealed class VellGridTilePattern : Asset
{
    public VellTilePattern data = new();
}
