using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Dispatches whenever a set number of matching tiles has been matched. One large match may dispatch several times.</summary>
public sealed class OnGlobalTileMatchDispatcher : BaseDispatcher
{
    [Inject] readonly IGridInfo gridInfo = null!;

    /// <summary>Whether to count all tiles, regardless of their tag.</summary>
    [Authored] public bool anyTile;
    [Authored] public TileTags matchingTileTag;
    [Authored] public int matchesToDispatch;

    int matchesLeftForDispatch;

    protected override void Initialized()
    {
        matchesLeftForDispatch = matchesToDispatch;
        gridInfo.GridEvents.OnMatchHandler += CountTiles;
    }

    protected override void Destroyed() => gridInfo.GridEvents.OnMatchHandler -= CountTiles;

    void CountTiles(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches)
    {
        foreach (var tile in tileIDMatches.Values.SelectMany(static tiles => tiles))
        {
            if (!anyTile && !((MatchTile)tile).HasTag(matchingTileTag) || --matchesLeftForDispatch > 0) continue;
            matchesLeftForDispatch = matchesToDispatch;
            Dispatch();
        }
    }
}
