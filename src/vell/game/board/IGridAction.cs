using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// Changes the battle's board. Tiles that are removed here don't count as a match, so they don't hit, heal or charge anything. Only their own logic
/// responds.
/// </summary>
public interface IGridAction
{
    IGridManipulation GridManipulation { get; }

    void RemoveAllTilesOType(TileID tileID);
    void RemoveAllTilesWithTag(TileTags tag);
    void ReplaceTile(VellTileData tileData, GridCoordinate coordinate);
    void ReplaceTilesWithTag(VellTileData tileData, TileTags tag);

    /// <param name="tilePattern">Null for the default board with random tiles.</param>
    void InitializeGrid(VellTilePattern? tilePattern);

    /// <summary>Creates the art of all tiles in advance, so that none has to be created during the battle.</summary>
    void PrewarmTiles();

    /// <summary>Gives every cell a new tile.</summary>
    /// <param name="tilePattern">Null for random tiles.</param>
    void PopulateGrid(VellTilePattern? tilePattern);
    void DestroyGrid();
}
