using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>In a tile's logic: the tile has come into being. It has no tags yet.</summary>
public sealed class TileSpawnDispatcher : ListeningDispatcher
{
    [Inject] readonly ITile tile = null!;

    protected override void Subscribe() => tile.OnTileSpawnHandler += Spawned;
    protected override void Unsubscribe() => tile.OnTileSpawnHandler -= Spawned;

    void Spawned(Tile _) => Dispatch();
}
