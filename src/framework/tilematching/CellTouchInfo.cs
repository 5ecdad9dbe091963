using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>One finger on the board and the tile that it holds.</summary>
public sealed class CellTouchInfo(Cell dragStart, Tile grabbedTile, PointerEvent pointer)
{
    Cell? currentCell;

    /// <summary>The pressed cell.</summary>
    public Cell DragStart { get; } = dragStart;

    /// <summary>The cell to which the tile should move.</summary>
    public Cell? TargetCell { get; set; } = dragStart;

    /// <summary>The finger's current position on the board's plane, in world space.</summary>
    public Vector3 Point { get; set; }

    /// <summary>The finger's position when it touched the board, in world space.</summary>
    public Vector3 PressPoint { get; set; }

    /// <summary>The pressed tile.</summary>
    public Tile GrabbedTile { get; } = grabbedTile;

    public PointerEvent Pointer { get; } = pointer;

    /// <summary>The cell that holds the dragged tile; it alone is selected. Null until the drag begins.</summary>
    public Cell? CurrentCell
    {
        get => currentCell;
        set
        {
            if (currentCell == value) return;
            currentCell = value;
            RemoveSelectedLens();
            if (value != null) SelectedLens = value.CreateSelectedLens();
        }
    }

    /// <summary>Whether the touch is being ended. Its listeners may end all touches, and this one must not end twice.</summary>
    internal bool IsEnding { get; set; }

    /// <summary>Lenses that keep the held tile from falling and from being matched.</summary>
    public List<Lens> LockLenses { get; } = [];
    public Lens SelectedLens { get; private set; } = new();

    public void RemoveSelectedLens() => SelectedLens.Finish();
}
