namespace Vell.Game.Model;

/// <summary>The board side of a piece of equipment: the tile colour that charges it, its cost, and the tile that it spawns.</summary>
public interface IBoardEquipment
{
    TileColor Colour { get; }
    int Cost { get; }
    VellTileData? TileToSpawn { get; }
}
