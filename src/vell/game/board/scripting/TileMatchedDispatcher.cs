using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Dispatches when the tile was matched and has left the board.</summary>
public sealed class TileMatchedDispatcher : ListeningDispatcher
{
    [Inject] readonly ITile tile = null!;

    protected override void Subscribe() => tile.OnSelfMatchHandler += Matched;
    protected override void Unsubscribe() => tile.OnSelfMatchHandler -= Matched;

    void Matched(Tile _) => Dispatch();
}
