using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Dispatches when the tile was matched and begins its animation.</summary>
public sealed class TilePreMatchedDispatcher : ListeningDispatcher
{
    [Inject] readonly ITile tile = null!;

    protected override void Subscribe() => tile.OnSelfPreMatchHandler += MatchBegan;
    protected override void Unsubscribe() => tile.OnSelfPreMatchHandler -= MatchBegan;

    void MatchBegan(Tile _) => Dispatch();
}
