using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>In a tile's logic: the tile begins to play its match.</summary>
public sealed class TilePreMatchedDispatcher : ListeningDispatcher
{
    [Inject] readonly ITile tile = null!;

    protected override void Subscribe() => tile.OnSelfPreMatchHandler += MatchBegan;
    protected override void Unsubscribe() => tile.OnSelfPreMatchHandler -= MatchBegan;

    void MatchBegan(Tile _) => Dispatch();
}
