using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>The battle board for those who change it. Tiles removed here give the battle nothing.</summary>
public interface IGridAction
{
    IGridManipulation GridManipulation { get; }

    void RemoveAllTilesOType(TileID tileID);
    void RemoveAllTilesWithTag(TileTags tag);
    void ReplaceTile(VellTileData tileData, GridCoordinate coordinate);
    void ReplaceTilesWithTag(VellTileData tileData, TileTags tag);

    /// <param name="tilePattern">Null: the usual board, filled by chance.</param>
    void InitializeGrid(VellTilePattern? tilePattern);

    /// <summary>Prepares the art of all tiles, so that none has to be made during the battle.</summary>
    void PrewarmTiles();

    /// <summary>Gives every cell a new tile.</summary>
    /// <param name="tilePattern">Null: all by chance.</param>
    void PopulateGrid(VellTilePattern? tilePattern);
    void DestroyGrid();
}
