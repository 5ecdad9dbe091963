namespace Vell.Arena;

public interface IBoardAbility
{
    TorkSequenceType Colour { get; }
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
