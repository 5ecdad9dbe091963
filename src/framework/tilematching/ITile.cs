using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public delegate void AdjacentMatchDelegate(Tile tile);
public delegate void SelfMatchDelegate(Tile tile);
public delegate void SelfPreMatchDelegate(Tile tile);
public delegate void TileTappedDelegate(Tile tile);
public delegate void TileSpawnedDelegate(Tile tile);

public interface ITile
{
    /// <summary>Raised when a neighbouring tile is matched. The argument is that neighbour.</summary>
    event AdjacentMatchDelegate? OnAdjacentMatchHandler;

    /// <summary>Raised when the match animation has ended and the tile has left the board.</summary>
    event SelfMatchDelegate? OnSelfMatchHandler;

    /// <summary>Raised when the match animation starts.</summary>
    event SelfPreMatchDelegate? OnSelfPreMatchHandler;
    event TileTappedDelegate? OnTileTappedHandler;
    event TileSpawnedDelegate? OnTileSpawnHandler;

    bool Movable { get; }
    bool Cascadable { get; }
    bool Matchable { get; }

    Lens RequestLockMovementLens();
    Lens RequestLockCascadeLens();
    Lens RequestLockMatchLens();
    Lens RequestLockTapLens();

    void MatchTile(string animationTrigger);
    void TapTile();
}

/// <summary>Takes tiles back that have left the board.</summary>
public interface ITileConsumer
{
    void ConsumeTile(Tile tile);
}
