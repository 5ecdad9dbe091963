using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>space: a cell for tiles. block: a hole in the board.</summary>
public enum CellType { space = 0, block = 1 }

/// <summary>recieving: a tile is flying in. recieved: a tile has just arrived. settling: nearly idle, but a match may still follow.</summary>
public enum CellState { idle = 0, recieving = 1, recieved = 2, settling = 3 }

public delegate void CellMovementLocked();
public delegate void CellMovementUnlocked();
public delegate void CellMatchLocked();
public delegate void CellMatchUnlocked();

/// <summary>A cell of the board. Shortly after receiving a tile, it asks the board to check for matches, and then settles.</summary>
public sealed class Cell : VantrelInitializableBehaviour
{
    static readonly int cellLayer = Layers.Find("Cell");

    [Inject] readonly IGridMatcher gridMatcher = null!;

    /// <summary>The place for a tile. It may be empty.</summary>
    readonly CellTile cellTile = new();

    /// <summary>In seconds.</summary>
    readonly float matchDelay = .2f, timeToSettle = .2f;
    float matchDelayCounter, settleDelayCounter;
    Area? collider;

    readonly LockList LockCellMovementLenses = new(), LockCellMatchLenses = new(), LockCellTapLenses = new();
    readonly LockList LockCellCasecadeLensManager = new(), selectedLenses = new();

    public event CellMovementLocked? onCellMovementLock;
    public event CellMovementUnlocked? onCellMovementUnlock;
    public event CellMatchLocked? onCellMatchLock;
    public event CellMatchUnlocked? onCellMatchUnlock;
    public event Action? OnCellSelected;
    public event Action? OnCellDeselected;

    public Cell() => cellTile.CellTileMatched += () => ChangeState(CellState.settling);

    public CellType CellType { get; private set; }
    public CellState CellState { get; private set; }
    public GridCoordinate CellCoordinate { get; private set; }

    /// <summary>Whether the cell will request a match check as soon as its tile can be matched, even before it is idle.</summary>
    public bool MatchWhenIdle { get; private set; }

    /// <summary>The tile in the cell. Null if there is none.</summary>
    public Tile? CellTile => cellTile.TileOccupant;
    public Vector2 Coords => new(CellCoordinate.x, CellCoordinate.y);
    public bool MovementLocked => LockCellMovementLenses.IsLocked;
    public bool MatchLocked => LockCellMatchLenses.IsLocked;
    public bool TapLocked => LockCellTapLenses.IsLocked;
    public bool Selected => selectedLenses.IsLocked;

    /// <summary>Whether an empty cell can expect a tile from this one, which has a tile that can fall or will get one.</summary>
    public bool CascadeCandidate =>
        CellType == CellType.space && !LockCellCasecadeLensManager.IsLocked && CellTile is null or { CascadeCandidate: true };

    public void SetupCell(GridCoordinate cellLocation, float spacing, bool interactable)
    {
        CellCoordinate = cellLocation;
        CellType = interactable ? CellType.space : CellType.block;
        if (!interactable) return;
        collider = Object.Add<Area>(area => area.Size = new(spacing));
        Object.Layer = cellLayer;
    }

    public void ChangeState(CellState newState)
    {
        if (newState == CellState.settling) settleDelayCounter = 0;
        if (newState == CellState.recieved) matchDelayCounter = 0;
        CellState = newState;
    }

    public bool HasTile() => CellTile != null;

    /// <summary>Whether the cell has room for a tile. A hole in the board never does.</summary>
    public bool IsEmpty() => CellTile == null && CellType == CellType.space;
    public bool IsBusy() => CellState == CellState.recieving;
    public bool CanMatch() => !IsBusy() && CellTile is { Matchable: true } && !MatchLocked;
    public bool CanUserMove() => !IsBusy() && CellType == CellType.space && cellTile.TileUserMovable() && !MovementLocked;
    public bool CanTap() => !TapLocked && CellTile is null or { Tappable: true };

    /// <summary>Puts a tile into the cell without changing its world position.</summary>
    public void AddTile(Tile tile)
    {
        cellTile.HouseTile(tile);
        tile.Transform.SetParent(Transform);
    }

    /// <summary>Removes and returns the cell's tile without changing its world position. Throws if there is none.</summary>
    public Tile PopTile()
    {
        var tile = cellTile.EvictTile();
        tile.Transform.SetParent(null);
        return tile;
    }

    public void DestroyTile() => PopTile().ConsumeTile();

    public void MatchTile() => CellTile?.MatchTile(animationTrigger: "Finish");

    public void AdjacentMatch(Cell matchingCell)
    {
        if (matchingCell.CellTile is { } matchedTile) CellTile?.AdjacentMatch(matchedTile);
    }

    public void TapCell()
    {
        if (CanTap()) CellTile?.TapTile();
    }

    public void MatchWhenAvailable() => MatchWhenIdle = true;

    public Lens CreateCellMovementLockLens() =>
        Lock(LockCellMovementLenses, () => onCellMovementLock?.Invoke(), () => onCellMovementUnlock?.Invoke());

    public Lens CreateCellMatchLockLens() =>
        Lock(LockCellMatchLenses, () => onCellMatchLock?.Invoke(), () => onCellMatchUnlock?.Invoke());

    public Lens CreateCellTapLockLens() => LockCellTapLenses.Lock();

    /// <summary>Prevents tiles from falling into the cell and out of it.</summary>
    public Lens CreateCasecadeLockLens() => LockCellCasecadeLensManager.Lock();

    /// <summary>Marks the cell as the one with the tile that the player is dragging.</summary>
    public Lens CreateSelectedLens() => Lock(selectedLenses, () => OnCellSelected?.Invoke(), () => OnCellDeselected?.Invoke());

    /// <summary>Converts a world position to a position in the cell, from (0, 0) at the lower left corner to (1, 1) at the upper right one.</summary>
    public Vector2 GetPositionInCell(Vector3 worldPoint)
    {
        var local = Transform.ToLocal(worldPoint);
        return new Vector2(local.X, local.Y) / collider!.Size + new Vector2(.5f);
    }

    public Vector3 GetWorldPosition(Vector2 positionInCell) =>
        Transform.ToWorld(new((positionInCell - new Vector2(.5f)) * collider!.Size, 0));

    public IEnumerator AnimateOut(float speed)
    {
        while (Transform.LocalScale.X > 0)
        {
            Transform.LocalScale -= new Vector3(speed * World.Time.UnscaledDelta);
            yield return null;
        }
        Transform.LocalScale = Vector3.Zero;
    }

    public IEnumerator AnimateIn(float speed)
    {
        while (Transform.LocalScale.X < 1)
        {
            Transform.LocalScale += new Vector3(speed * World.Time.UnscaledDelta);
            yield return null;
        }
        // The cell is flat, so it needs no depth.
        Transform.LocalScale = new(1, 1, 0);
    }

    protected override void Frame()
    {
        if (CellState == CellState.recieving) return;
        if (CellState == CellState.recieved)
        {
            matchDelayCounter += World.Time.Delta;
            if (matchDelayCounter > matchDelay) MatchWhenIdle = true;
            if (matchDelayCounter <= matchDelay || matchDelayCounter <= timeToSettle) return;
            ChangeState(CellState.settling);
        }
        if (CellState == CellState.settling)
        {
            settleDelayCounter += World.Time.Delta;
            if (settleDelayCounter > timeToSettle) CellState = CellState.idle;
        }
        if (!MatchWhenIdle || CellTile is not { Matchable: true }) return;
        gridMatcher.MatchTiles();
        MatchWhenIdle = false;
    }

    /// <summary>Creates a lens, and calls back when the first lens is created and when the last one is finished.</summary>
    static Lens Lock(LockList list, Action onLocked, Action onUnlocked)
    {
        var lens = list.Lock();
        if (list.Count == 1) onLocked();
        lens.Always(() =>
        {
            if (!list.IsLocked) onUnlocked();
        });
        return lens;
    }
}
