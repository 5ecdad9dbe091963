using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Passes the player's matches and taps on the board to the match processor, unless a lens locks the gain of attacks.</summary>
public sealed class VellGridOutputHandler : VantrelInitializableBehaviour
{
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly CVXMatchProcessor matchProcessor = null!;

    // Null in headless fights, which have no tiles to darken.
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

    /// <summary>Passes on only taps on tiles that let time pass: any other tile could be tapped endlessly before the first move.</summary>
    void ProcessTap(Tile tile)
    {
        if (!lockAttackGainLenses.AnyLensesExist() && tile is ITileDataInfo data && data.HasTag(TileTags.advanceOnTap)) matchProcessor.ProcessMatch(data, tileCount: 1);
    }
}
