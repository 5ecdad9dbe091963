namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The kinds of a board by number: tile1 is the supplier's first.</summary>
public enum TileNumber { any = 0, tile1 = 1, tile2 = 2, tile3 = 3, tile4 = 4, tile5 = 5 }

/// <summary>Which kind of tile a board begins with in each cell.</summary>
public sealed class CellTilePattern : GenericGridPattern<TileNumber>
{
    public CellTilePattern() { }

    public CellTilePattern(int width, int height) : base(width, height) { }
}
