namespace Vell.Arena;

/// <summary>A tile that an <see cref="Ability"/> puts on the board. For the tiles of weapons, see <see cref="IBoardEquipment"/>.</summary>
public interface IBoardAbility
{
    TorkSequenceType Colour { get; }

    /// <summary>The number of matches after which the tile appears.</summary>
    int Cost { get; }
    VellTileData? TileToSpawn { get; }
}

/// <summary>The authored values of an ability that puts a tile on the board.</summary>
public sealed class BasicBoardAbility : Component, IBoardAbility
{
    [Authored] internal TorkSequenceType tileColour;
    [Authored] internal int matchesToSpawn;
    [Authored] internal VellTileData? tileToSpawn;

    public TorkSequenceType Colour => tileColour;
    public int Cost => matchesToSpawn;
    public VellTileData? TileToSpawn => tileToSpawn;
}
