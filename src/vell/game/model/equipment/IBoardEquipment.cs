namespace Vell.Game.Model;

/// <summary>What a piece of equipment does on the board: its colour charges it, and it leaves a tile behind.</summary>
public interface IBoardEquipment
{
    TileColor Colour { get; }
    int Cost { get; }
    VellTileData? TileToSpawn { get; }
}
