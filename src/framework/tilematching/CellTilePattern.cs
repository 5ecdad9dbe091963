namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The kinds of tiles on a board by number. tile1 is the first kind of the <see cref="ITileProducer"/>.</summary>
public enum TileNumber { any = 0, tile1 = 1, tile2 = 2, tile3 = 3, tile4 = 4, tile5 = 5 }

/// <summary>The initial kind of tile for each cell of a board.</summary>
public sealed class CellTilePattern : GenericGridPattern<TileNumber>
{
    public CellTilePattern() { }

    public CellTilePattern(int width, int height) : base(width, height) { }
}
