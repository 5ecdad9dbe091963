using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Dispatches when the tile was created. It has no tags yet.</summary>
public sealed class TileSpawnDispatcher : ListeningDispatcher
{
    [Inject] readonly ITile tile = null!;

    protected override void Subscribe() => tile.OnTileSpawnHandler += Spawned;
    protected override void Unsubscribe() => tile.OnTileSpawnHandler -= Spawned;

    void Spawned(Tile _) => Dispatch();
}
