using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Why a finger no longer holds a tile: it was lifted, or the game took the tile away from it.</summary>
public enum CellDroppedReason { UserEnd = 0, ForcedEnd = 1 }

public delegate void CellPickedUp(CellTouchInfo touchInfo);
public delegate void CellDropped(CellTouchInfo touchInfo, CellDroppedReason cellDroppedReason);
public delegate void CellContentSwapped(Cell sourceCell, Cell targetCell);

/// <summary>
/// Lets the player drag tiles: the held one changes places with every tile that it is dragged over, and the board looks for matches soon
/// after it was dropped. It sits on the board's object and hears of the pointers on all cells below.
/// </summary>
public sealed class CellDragHandler : Component,
    IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>Lets a finger stray to the side, in parts of a cell, before it has to leave the cell by more.</summary>
    const float cellSwapPadding = .1f;
    const float MatchDelay = .1f;

    [Inject] readonly IGridMovementManager gridMovementManager = null!;
    [Inject] readonly IGridMatcher gridMatcher = null!;

    readonly LensManager<Lens> disableInteractionLensManager = new();
    readonly List<AreaHit> hits = [];
    readonly List<int> touchIds = [];

    /// <summary>No finger pushes away what another one holds.</summary>
    readonly List<Lens> heldByOthers = [];
    Deferred? touchDoneDeferred, touchStartedDeferred;

    /// <summary>The layers that are searched for cells.</summary>
    [Authored] public uint cellLayerMask = Layers.Mask(Layers.Cell);

    public event CellPickedUp? CellPickedUpHandler;
    public event CellDropped? CellDroppedHandler;
    public event CellContentSwapped? CellContentSwapHandler;

    public CellTouchManager touchManager { get; } = new();

    /// <summary>When the board looks for matches after a drop, in seconds of game time.</summary>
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

    /// <summary>A press that never became a drag leaves nothing behind.</summary>
    public void PointerUp(PointerEvent pointer)
    {
        if (!pointer.IsDragging && touchManager.HasTouchInfo(pointer.PointerId)) touchManager.DeregisterTouchInfo(pointer.PointerId);
    }

    public void PointerClicked(PointerEvent pointer)
    {
        if (!IsDisabled && !pointer.HasStrayed) CellUnder(pointer, out _)?.TapCell();
    }

    /// <summary>Takes all held tiles away from the player.</summary>
    public void EndAllTouches()
    {
        foreach (int id in touchManager.TouchInfoForID.Keys.ToArray()) EndTouch(id, false, CellDroppedReason.ForcedEnd);
    }

    /// <param name="finishSwap">Whether the tile first goes where the finger is.</param>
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

    /// <summary>Takes the tiles away from the player, who can't touch any while the lens lives.</summary>
    public Lens RequestDisableInteractionLens()
    {
        EndAllTouches();
        return disableInteractionLensManager.CreateLens();
    }

    /// <summary>Resolves as soon as a finger is on the board.</summary>
    public IPromise RequestTouchStartedPromise() => WhenTouched(ref touchStartedDeferred, true);

    /// <summary>Resolves as soon as no finger is on the board.</summary>
    public IPromise RequestTouchDonePromise() => WhenTouched(ref touchDoneDeferred, false);

    protected override void Frame()
    {
        touchIds.Clear();
        foreach (int id in touchManager.TouchInfoForID.Keys) touchIds.Add(id);
        foreach (int id in touchIds)
        {
            if (!touchManager.TouchInfoForID.TryGetValue(id, out var touch)) continue;
            // Another tile took the place of the held one: the finger picks it up, or it would burst in the hand.
            if (touch.CurrentCell is { } held && held.CellTile != touch.GrabbedTile)
            {
                EndTouch(id, finishSwap: false, CellDroppedReason.ForcedEnd);
                if (IsDisabled) continue;
                Press(touch.Pointer, held);
                BeginCellDrag(touch.Pointer, held);
                continue;
            }
            // Before a drag begins nobody tells that the finger moves, yet the tile under it should.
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
    /// Straight to the side a cell ends at its edge. A finger that drifts has to go further, or a tile dragged along a row would slip into
    /// the next one; past a corner it is out.
    /// </summary>
    static bool IsStillIn(Cell cell, Vector3 point)
    {
        var p = cell.GetPositionInCell(point) - new Vector2(.5f);
        float a = MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y)), b = MathF.Min(MathF.Abs(p.X), MathF.Abs(p.Y));
        return b < .5f && a - .5f < MathF.Max(0, b - cellSwapPadding);
    }

    bool TryExecuteMoveRequest(CellTouchInfo touch)
    {
        if (touch.TargetCell is not { } target || touch.CurrentCell is not { } from || target == from) return false;
        var held = from.CellTile;
        foreach (var other in touchManager.TouchInfoForID.Values)
            if (other != touch && other.CurrentCell is { } taken) heldByOthers.Add(taken.CreateCellMovementLockLens());
        bool hasArrived = gridMovementManager.RequestMove(from, target) != null;
        heldByOthers.FlushLenses();
        // A tile that found its way closed stays where it got.
        var reached = hasArrived ? target : held?.Transform.Parent?.Object.Get<Cell>() ?? from;
        if (reached == from) return false;
        CellContentSwapHandler?.Invoke(from, reached);
        touch.CurrentCell = reached;
        return hasArrived;
    }

    IPromise WhenTouched(ref Deferred? pending, bool touched)
    {
        if (pending?.IsPending() == true) return pending;
        var promise = pending = new();
        StartRoutine(WaitForTouch(promise, touched));
        return promise;
    }

    IEnumerator WaitForTouch(Deferred promise, bool touched)
    {
        while (touchManager.TouchExist() != touched) yield return null;
        promise.Resolve();
    }

    /// <summary>The board's own area is on the layer of the cells too, so all that the ray meets is looked at.</summary>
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
