using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Why a tile was dropped: the player lifted the finger, or the game ended the touch.</summary>
public enum CellDroppedReason { UserEnd = 0, ForcedEnd = 1 }

public delegate void CellPickedUp(CellTouchInfo touchInfo);
public delegate void CellDropped(CellTouchInfo touchInfo, CellDroppedReason cellDroppedReason);
public delegate void CellContentSwapped(Cell sourceCell, Cell targetCell);

/// <summary>
/// Lets the player drag tiles. The held tile swaps places with every tile that it is dragged over, and the board checks for matches shortly
/// after the drop. Belongs on the board's object, where it receives the pointer events of all cells below.
/// </summary>
public sealed class CellDragHandler : Component,
    IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>The sideways drift, in parts of a cell, up to which a dragged tile leaves a cell exactly at its edge.</summary>
    const float cellSwapPadding = .1f;

    /// <summary>In seconds.</summary>
    const float MatchDelay = .1f;

    [Inject] readonly IGridMovementManager gridMovementManager = null!;
    [Inject] readonly IGridMatcher gridMatcher = null!;

    readonly LensManager<Lens> disableInteractionLensManager = new();
    readonly List<AreaHit> hits = [];
    readonly List<int> touchIds = [];

    /// <summary>Temporary locks on the tiles that other fingers hold, so that a move doesn't swap them away.</summary>
    readonly List<Lens> heldByOthers = [];
    Deferred? touchDoneDeferred, touchStartedDeferred;

    /// <summary>The layers that are searched for cells.</summary>
    [Authored] public uint cellLayerMask = Layers.Mask(Layers.Cell);

    public event CellPickedUp? CellPickedUpHandler;
    public event CellDropped? CellDroppedHandler;
    public event CellContentSwapped? CellContentSwapHandler;

    public CellTouchManager touchManager { get; } = new();

    /// <summary>The game time in seconds at which the board checks for matches after a drop.</summary>
    public float NextTileMatchTimestamp { get; private set; }

    /// <summary>The time of the last frame.</summary>
    public float LastTimestamp { get; private set; }

    bool IsDisabled => disableInteractionLensManager.AnyLensesExist();

    public void PointerDown(PointerEvent pointer)
    {
        if (!IsDisabled) Press(pointer, CellUnder(pointer, out _));
    }

    public void DragBegan(PointerEvent pointer)
    {
        if (IsDisabled) return;
        var cell = CellUnder(pointer, out var point);
        BeginCellDrag(pointer, cell);
        CellDrag(pointer, cell, point);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (IsDisabled) return;
        var cell = CellUnder(pointer, out var point);
        if (!touchManager.HasTouchInfo(pointer.PointerId))
        {
            Press(pointer, cell);
            BeginCellDrag(pointer, cell);
        }
        CellDrag(pointer, cell, point);
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (IsDisabled || !touchManager.TouchInfoForID.TryGetValue(pointer.PointerId, out var touch)) return;
        var cell = CellUnder(pointer, out _);
        bool isElsewhere = cell != touch.TargetCell;
        touch.TargetCell = cell;
        EndTouch(pointer.PointerId, isElsewhere, CellDroppedReason.UserEnd);
    }

    /// <summary>Removes the touch if it didn't become a drag.</summary>
    public void PointerUp(PointerEvent pointer)
    {
        if (!pointer.IsDragging && touchManager.HasTouchInfo(pointer.PointerId)) touchManager.DeregisterTouchInfo(pointer.PointerId);
    }

    public void PointerClicked(PointerEvent pointer)
    {
        if (!IsDisabled && !pointer.HasStrayed) CellUnder(pointer, out _)?.TapCell();
    }

    /// <summary>Ends all touches, so that the player drops all held tiles.</summary>
    public void EndAllTouches()
    {
        foreach (int id in touchManager.TouchInfoForID.Keys.ToArray()) EndTouch(id, finishSwap: false, CellDroppedReason.ForcedEnd);
    }

    /// <param name="finishSwap">Whether the tile is moved to the finger's cell first.</param>
    public void EndTouch(int touchID, bool finishSwap, CellDroppedReason reason)
    {
        if (!touchManager.TouchInfoForID.TryGetValue(touchID, out var touch) || touch.IsEnding) return;
        touch.IsEnding = true;
        if (finishSwap) TryExecuteMoveRequest(touch);
        CellDroppedHandler?.Invoke(touch, reason);
        touch.LockLenses.FlushLenses();
        if (touchManager.HasTouchInfo(touchID)) touchManager.DeregisterTouchInfo(touchID);
        if (NextTileMatchTimestamp <= LastTimestamp) NextTileMatchTimestamp = World.Time.Now + MatchDelay;
    }

    /// <summary>Ends all touches and prevents new ones until the lens is finished.</summary>
    public Lens RequestDisableInteractionLens()
    {
        EndAllTouches();
        return disableInteractionLensManager.CreateLens();
    }

    /// <summary>Resolves as soon as a finger is on the board.</summary>
    public IPromise RequestTouchStartedPromise() => WhenTouched(ref touchStartedDeferred, isTouched: true);

    /// <summary>Resolves as soon as no finger is on the board.</summary>
    public IPromise RequestTouchDonePromise() => WhenTouched(ref touchDoneDeferred, isTouched: false);

    protected override void Frame()
    {
        touchIds.Clear();
        foreach (int id in touchManager.TouchInfoForID.Keys) touchIds.Add(id);
        foreach (int id in touchIds)
        {
            if (!touchManager.TouchInfoForID.TryGetValue(id, out var touch)) continue;
            // Another tile has replaced the held one. The finger has to pick up the new tile: without its locks, it could be matched while it is held.
            if (touch.CurrentCell is { } heldCell && heldCell.CellTile != touch.GrabbedTile)
            {
                EndTouch(id, finishSwap: false, CellDroppedReason.ForcedEnd);
                if (IsDisabled) continue;
                Press(touch.Pointer, heldCell);
                BeginCellDrag(touch.Pointer, heldCell);
                continue;
            }
            // Before a drag begins, there are no events for the finger's movement, but the pressed tile is drawn according to it.
            if (touch.CurrentCell == null) FollowFinger(touch.Pointer);
            TryExecuteMoveRequest(touch);
        }

        float now = World.Time.Now;
        if (NextTileMatchTimestamp > LastTimestamp && now >= NextTileMatchTimestamp) gridMatcher.MatchTiles();
        LastTimestamp = now;
    }

    void Press(PointerEvent pointer, Cell? cell)
    {
        if (cell?.CellTile is not { } tile) return;
        var touch = new CellTouchInfo(cell, tile, pointer);
        touchManager.ReplaceTouchInfo(pointer.PointerId, touch);
        FollowFinger(pointer);
        touch.PressPoint = touch.Point;
    }

    void BeginCellDrag(PointerEvent pointer, Cell? cell)
    {
        if (cell == null || !touchManager.TouchInfoForID.TryGetValue(pointer.PointerId, out var touch)) return;
        if (touch.DragStart.CellTile is not { } tile) return;
        touch.LockLenses.Add(tile.RequestLockMatchLens());
        touch.LockLenses.Add(tile.RequestLockCascadeLens());
        touch.CurrentCell = touch.DragStart;
        CellPickedUpHandler?.Invoke(touch);
    }

    void FollowFinger(PointerEvent pointer)
    {
        if (!touchManager.TouchInfoForID.TryGetValue(pointer.PointerId, out var touch) || !pointer.PressCamera.IsAlive()) return;
        touch.Point = pointer.PressCamera.ScreenRay(pointer.Position).IntersectPlane(Transform.Position, Transform.Forward) ?? touch.Point;
    }

    void CellDrag(PointerEvent pointer, Cell? cell, Vector3 point)
    {
        FollowFinger(pointer);
        if (cell == null || !touchManager.TouchInfoForID.TryGetValue(pointer.PointerId, out var touch)) return;
        if (cell == touch.TargetCell || touch.TargetCell is { } target && IsStillIn(target, point)) return;
        touch.TargetCell = cell;
        TryExecuteMoveRequest(touch);
    }

    /// <summary>
    /// Whether the finger still counts as being in the cell. The cell ends at its edge if the finger moves straight to the side. A finger that
    /// also drifts has to move further, so that a tile that is dragged along a row doesn't slip into the next one. Past a corner, the finger is
    /// always outside.
    /// </summary>
    static bool IsStillIn(Cell cell, Vector3 point)
    {
        var offset = cell.GetPositionInCell(point) - new Vector2(.5f);
        float larger = MathF.Max(MathF.Abs(offset.X), MathF.Abs(offset.Y)), smaller = MathF.Min(MathF.Abs(offset.X), MathF.Abs(offset.Y));
        return smaller < .5f && larger - .5f < MathF.Max(0, smaller - cellSwapPadding);
    }

    bool TryExecuteMoveRequest(CellTouchInfo touch)
    {
        if (touch.TargetCell is not { } target || touch.CurrentCell is not { } source || target == source) return false;
        var heldTile = source.CellTile;
        foreach (var other in touchManager.TouchInfoForID.Values)
            if (other != touch && other.CurrentCell is { } otherCell) heldByOthers.Add(otherCell.CreateCellMovementLockLens());
        bool hasArrived = gridMovementManager.RequestMove(source, target) != null;
        heldByOthers.FlushLenses();
        // If the path was blocked, the tile stays in the last cell that it reached.
        var reachedCell = hasArrived ? target : heldTile?.Transform.Parent?.Object.Get<Cell>() ?? source;
        if (reachedCell == source) return false;
        CellContentSwapHandler?.Invoke(source, reachedCell);
        touch.CurrentCell = reachedCell;
        return hasArrived;
    }

    IPromise WhenTouched(ref Deferred? pending, bool isTouched)
    {
        if (pending?.IsPending() == true) return pending;
        var promise = pending = new();
        StartRoutine(WaitForTouch(promise, isTouched));
        return promise;
    }

    IEnumerator WaitForTouch(Deferred promise, bool isTouched)
    {
        while (touchManager.TouchExist() != isTouched) yield return null;
        promise.Resolve();
    }

    /// <summary>Checks all hits of the ray, because the board's own area is on the same layer as the cells.</summary>
    Cell? CellUnder(PointerEvent pointer, out Vector3 point)
    {
        point = default;
        if (!pointer.PressCamera.IsAlive()) return null;
        hits.Clear();
        World.Areas.RaycastAll(pointer.PressCamera.ScreenRay(pointer.Position), cellLayerMask, hits);
        foreach (var hit in hits)
        {
            if (hit.Area.Get<Cell>() is not { } cell) continue;
            point = hit.Point;
            return cell;
        }
        return null;
    }
}
