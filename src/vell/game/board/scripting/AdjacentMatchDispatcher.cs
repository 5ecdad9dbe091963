using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Belongs in a tile's logic. Dispatches when enough neighbours of the tile were matched.</summary>
public sealed class AdjacentMatchDispatcher : ListeningDispatcher, IReinitializableBehaviour
{
    [Inject] readonly ITile tile = null!;

    /// <summary>How many neighbours must be matched before the next one counts.</summary>
    [Authored] public int MatchesRequired = 3;

    /// <summary>How many neighbours count after that.</summary>
    [Authored] public int MatchedAllowed = 1;

    public int MatchesExecuted { get; private set; }

    public void Reinitialize() => MatchesExecuted = 0;

    protected override void Subscribe() => tile.OnAdjacentMatchHandler += NeighbourMatched;
    protected override void Unsubscribe() => tile.OnAdjacentMatchHandler -= NeighbourMatched;

    void NeighbourMatched(Tile _)
    {
        int extraMatches = MatchesExecuted++ - MatchesRequired;
        if (extraMatches >= 0 && extraMatches < MatchedAllowed) Dispatch();
    }
}
