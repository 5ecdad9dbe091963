/*
 * Holds at most one tile and stays subscribed to its OnLeavingCell from HouseTile until EvictTile,
 * so a tile that leaves by itself also empties the slot.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The slot for a cell's tile.</summary>
public sealed class CellTile
{
    Tile? tileOccupant;

    /// <summary>Raised when the tile has been matched and has left the cell.</summary>
    public event Action? CellTileMatched;

    public Tile? TileOccupant => tileOccupant;
    public bool IsEmpty() => tileOccupant == null;
    public bool TileCascadable() => tileOccupant is { Cascadable: true };
    public bool TileUserMovable() => tileOccupant is { Movable: true };

    public void HouseTile(Tile tile)
    {
        // Checked before subscribing, so that a refused tile doesn't keep a handler of this slot.
        if (tileOccupant != null) throw new InvalidOperationException("Tile already exists in Cell while trying to add another tile");
        tile.OnLeavingCell += HandleTileMatch;
        tileOccupant = tile;
    }

    public Tile EvictTile()
    {
        var tile = tileOccupant ?? throw new InvalidOperationException("Tile does not exist in cell while trying to evict tile");
        tile.OnLeavingCell -= HandleTileMatch;
        tileOccupant = null;
        return tile;
    }

    void HandleTileMatch(Tile tile)
    {
        // Evicting first lets listeners of CellTileMatched find the slot empty and house another
        // tile there.
        EvictTile();
        CellTileMatched?.Invoke();
    }
}
