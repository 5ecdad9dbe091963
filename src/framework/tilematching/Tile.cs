using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>
/// A tile of a board. It belongs to a cell, can move to other cells, and leaves the board after its match animation, when its
/// <see cref="ITileConsumer"/> takes it back.
/// </summary>
public class Tile : Component, ITile
{
    [Inject] readonly ITileConsumer tileConsumer = null!;

    readonly LockList movementLockLenses = new(), cascadeLockLenses = new(), matchLockLenses = new(), tapLockLenses = new();
    TileMover? tileMover;
    bool animationInProgress;

    /// <summary>
    /// Raised when the match animation has ended. The cell removes the tile before any other listener is notified, because those may put a new
    /// tile into the cell.
    /// </summary>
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

    /// <summary>Whether taps aren't locked. Only tiles whose settings make them tappable react to taps.</summary>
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
        var (matchLock, cascadeLock, movementLock) = (RequestLockMatchLens(), RequestLockCascadeLens(), RequestLockMovementLens());
        World.Notify(OnSelfPreMatchHandler, this, static (listener, tile) => listener(tile));
        // A listener has consumed the tile. Its locks needn't be released, because a consumed tile never returns to a board.
        if (!animationInProgress) return;
        StartRoutine(AnimateMatchTile(animationTrigger, matchFinished));
        matchFinished.Always(() =>
        {
            matchLock.Finish();
            cascadeLock.Finish();
            movementLock.Finish();
            OnLeavingCell?.Invoke(this);
            // Raised before the tile is consumed, because listeners on its own object unsubscribe when it is deactivated.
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
        // Locks on movement and taps stay until their owners release them.
        cascadeLockLenses.Forget();
        matchLockLenses.Forget();
        if (tileMover.IsAlive()) tileMover.FinishMovement();
        Deactivate();
        tileConsumer.ConsumeTile(this);
    }

    /// <summary>Releases all locks except those on taps.</summary>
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

    /// <summary>Moves the tile to a world position. This ends any current movement and continues with its velocity.</summary>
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

    /// <summary>Lets the tile fall straight to a world position. It can't be matched, moved or tapped meanwhile.</summary>
    public Deferred CascadeTile(Vector3 position, float time)
    {
        var movement = MoveTile(position, time, TileMoveMode.linear);
        ReleaseAfter(movement, RequestLockMatchLens());
        ReleaseAfter(movement, RequestLockMovementLens());
        ReleaseAfter(movement, RequestLockTapLens());
        return movement;
    }

    /// <summary>Plays the match animation and then resolves the promise.</summary>
    protected virtual IEnumerator AnimateMatchTile(string animationTrigger, Deferred matchFinishedDeferred)
    {
        yield return null;
        matchFinishedDeferred.Resolve();
    }

    static void ReleaseAfter(Deferred movement, Lens lens) => movement.Always(lens.Finish);
}
