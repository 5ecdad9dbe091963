using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Hands on what the player does on the board, unless that counts for nothing at the moment.</summary>
public sealed class VellGridOutputHandler : VantrelInitializableBehaviour
{
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly CVXMatchProcessor matchProcessor = null!;

    // Fights that nobody watches have no tiles that could be dark.
    [InjectOptional] readonly TileDarkenManager? darkenManager;

    readonly LensManager<Lens> lockAttackGainLenses = new();

    public Lens RequestLockAttackGainLens() => lockAttackGainLenses.CreateLens();

    protected override void Initialized()
    {
        gridInfo.GridEvents.OnMatchHandler += ProcessMatches;
        gridInfo.TapTileMessaging.OnTileTappedHandler += ProcessTap;
        if (darkenManager != null) darkenManager.EffectiveTags = matchProcessor.EffectiveTags;
    }

    protected override void Destroyed()
    {
        if (!HasStarted) return;
        gridInfo.GridEvents.OnMatchHandler -= ProcessMatches;
        gridInfo.TapTileMessaging.OnTileTappedHandler -= ProcessTap;
    }

    void ProcessMatches(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches)
    {
        if (lockAttackGainLenses.AnyLensesExist()) return;
        foreach (var tiles in tileIDMatches.Values)
            if (tiles[0] is ITileDataInfo tile) matchProcessor.ProcessMatch(tile, tiles.Count);
    }

    /// <summary>Only of tiles that have the time run: any other one could be tapped without end before the first move.</summary>
    void ProcessTap(Tile tile)
    {
        if (!lockAttackGainLenses.AnyLensesExist() && tile is ITileDataInfo data && data.HasTag(TileTags.advanceOnTap)) matchProcessor.ProcessMatch(data, 1);
    }
}
