using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>In a tile's logic: enough neighbours of the tile were matched.</summary>
public sealed class AdjacentMatchDispatcher : ListeningDispatcher, IReinitializableBehaviour
{
    [Inject] readonly ITile tile = null!;

    /// <summary>Neighbours that have to go before the next one counts.</summary>
    [Authored] public int MatchesRequired = 3;

    /// <summary>How many count then.</summary>
    [Authored] public int MatchedAllowed = 1;

    public int MatchesExecuted { get; private set; }

    public void Reinitialize() => MatchesExecuted = 0;

    protected override void Subscribe() => tile.OnAdjacentMatchHandler += NeighbourMatched;
    protected override void Unsubscribe() => tile.OnAdjacentMatchHandler -= NeighbourMatched;

    void NeighbourMatched(Tile _)
    {
        int counted = MatchesExecuted++ - MatchesRequired;
        if (counted >= 0 && counted < MatchedAllowed) Dispatch();
    }
}
