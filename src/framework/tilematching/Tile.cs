using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>
/// A tile of a board. It is housed by a cell, may move between cells, and leaves the board by playing its match: then its consumer takes
/// it back.
/// </summary>
public class Tile : Component, ITile
{
    [Inject] readonly ITileConsumer tileConsumer = null!;

    readonly LockList movementLockLenses = new(), cascadeLockLenses = new(), matchLockLenses = new(), tapLockLenses = new();
    TileMover? tileMover;
    bool animationInProgress;

    /// <summary>The match is played. The cell gives the tile up before anybody else hears of it, and may get another one from them.</summary>
    internal event SelfMatchDelegate? OnLeavingCell;

    public event AdjacentMatchDelegate? OnAdjacentMatchHandler;
    public event SelfMatchDelegate? OnSelfMatchHandler;
    public event SelfPreMatchDelegate? OnSelfPreMatchHandler;
    public event TileTappedDelegate? OnTileTappedHandler;
    public event TileSpawnedDelegate? OnTileSpawnHandler;

    public TileID TileID { get; set; } = null!;
    public TileSettings TileSettings { get; set; } = null!;

    public bool Movable => TileSettings.Movable && !movementLockLenses.IsLocked;
    public bool Cascadable => TileSettings.Cascadable && !cascadeLockLenses.IsLocked;
    public bool CascadeCandidate => Cascadable;
    public bool Matchable => TileSettings.Matchable && !matchLockLenses.IsLocked;

    /// <summary>Whether nothing locks its taps; only tiles of tappable kinds answer to them.</summary>
    public bool Tappable => !tapLockLenses.IsLocked;
    public bool AutoTappable => TileSettings.Autotap;
    public bool MatchInProgress => animationInProgress;

    public Lens RequestLockMovementLens() => movementLockLenses.Lock();
    public Lens RequestLockCascadeLens() => cascadeLockLenses.Lock();
    public Lens RequestLockMatchLens() => matchLockLenses.Lock();
    public Lens RequestLockTapLens() => tapLockLenses.Lock();

    public void MatchTile(string animationTrigger)
    {
        if (animationInProgress) return;
        animationInProgress = true;
        var matchFinished = new Deferred();
        var (match, cascade, movement) = (RequestLockMatchLens(), RequestLockCascadeLens(), RequestLockMovementLens());
        World.Notify(OnSelfPreMatchHandler, this, static (listener, tile) => listener(tile));
        // A listener took the tile away.
        if (!animationInProgress) return;
        StartRoutine(AnimateMatchTile(animationTrigger, matchFinished));
        matchFinished.Always(() =>
        {
            match.Finish();
            cascade.Finish();
            movement.Finish();
            OnLeavingCell?.Invoke(this);
            // Told first: listeners on the tile itself don't outlive its consumption.
            World.Notify(OnSelfMatchHandler, this, static (listener, tile) => listener(tile));
            ConsumeTile();
        });
    }

    public void TapTile()
    {
        if (Tappable && !animationInProgress && TileSettings.Tappable) OnTileTappedHandler?.Invoke(this);
    }

    public void AdjacentMatch(Tile adjacentTile)
    {
        if (!animationInProgress) OnAdjacentMatchHandler?.Invoke(adjacentTile);
    }

    public void ConsumeTile()
    {
        animationInProgress = false;
        cascadeLockLenses.Forget();
        matchLockLenses.Forget();
        if (tileMover.IsAlive()) tileMover.FinishMovement();
        Deactivate();
        tileConsumer.ConsumeTile(this);
    }

    public void ClearAllLenses()
    {
        movementLockLenses.Forget();
        cascadeLockLenses.Forget();
        matchLockLenses.Forget();
    }

    public virtual void Deactivate() => Object.SetActive(false);

    public virtual void Reactivate()
    {
        Object.SetActive(true);
        OnTileSpawnHandler?.Invoke(this);
    }

    /// <summary>Moves to a place in the world; a move that is under way ends here, and its speed is taken over.</summary>
    public Deferred MoveTile(Vector3 position, float time, TileMoveMode moveMode)
    {
        var initialVelocity = Vector3.Zero;
        if (tileMover.IsAlive())
        {
            initialVelocity = tileMover.Velocity;
            tileMover.FinishMovement();
        }
        tileMover = Object.Add<TileMover>();
        var movement = tileMover.StartMovement(position, time, initialVelocity, moveMode);
        ReleaseAfter(movement, RequestLockMatchLens());
        return movement;
    }

    /// <summary>Flies straight to a place in the world. Nobody can match, move or tap the tile meanwhile.</summary>
    public Deferred CascadeTile(Vector3 position, float time)
    {
        var movement = MoveTile(position, time, TileMoveMode.linear);
        ReleaseAfter(movement, RequestLockMatchLens());
        ReleaseAfter(movement, RequestLockMovementLens());
        ReleaseAfter(movement, RequestLockTapLens());
        return movement;
    }

    /// <summary>Shows the match and then settles the promise.</summary>
    protected virtual IEnumerator AnimateMatchTile(string animationTrigger, Deferred matchFinishedDeferred)
    {
        yield return null;
        matchFinishedDeferred.Resolve();
    }

    static void ReleaseAfter(Deferred movement, Lens lens) => movement.Always(lens.Finish);
}
