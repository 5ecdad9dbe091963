/*
 * Builds a board's cells once, in the constructor, and then translates between coordinates, cells
 * and world positions. CreateGrid makes the root, one object per row and the row's cells, and
 * stores each cell at [x, y], with y growing upwards. Holes get a cell as well, so after
 * construction a coordinate within the bounds leads to a cell. Lookups read this one array, and
 * callers recognise the board's edge by the null from GetCell.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The cells of a board, below a common root object.</summary>
public sealed class Grid
{
    readonly Instantiator instantiator;
    readonly CellCreationFactory cellCreationFactory;
    Cell[,] grid = null!;
    SceneObject gridRoot = null!;

    /// <summary>The centre of the lower left cell, relative to the root object.</summary>
    Vector3 startPosition;

    public Grid(
        Instantiator instantiator, CellCreationFactory cellCreationFactory,
        Transform parent, CellTypePattern pattern, Vector3 startPosition, float spacing)
    {
        (this.instantiator, this.cellCreationFactory) = (instantiator, cellCreationFactory);
        CreateGrid(parent, pattern.Width, pattern.Height, startPosition, spacing, pattern);
    }

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>The distance between the centres of neighbouring cells.</summary>
    public float Spacing { get; private set; }
    public Cell[,] GameBoard => grid;
    public Transform Transform => gridRoot.Transform;

    /// <param name="pattern">Null if every cell exists.</param>
    void CreateGrid(Transform parent, int width, int height, Vector3 startPosition, float spacing, CellTypePattern? pattern)
    {
        (Width, Height, this.startPosition, Spacing) = (width, height, startPosition, spacing);
        grid = new Cell[width, height];
        gridRoot = instantiator.CreateObject("Grid", parent);
        for (int y = 0; y < height; y++)
        {
            var row = instantiator.CreateObject("Row " + y, Transform).Transform;
            for (int x = 0; x < width; x++)
            {
                bool interactable = pattern == null || pattern[x, y] != GridCellType.invalid;
                var cell = cellCreationFactory.Create(row, new(x, y), spacing, interactable);
                cell.Object.Name = "Cell " + x + ", " + y;
                // With a start position of zero and a spacing of 2, the cell at 3, 1 is placed at
                // (6, 2, 0) within its row.
                cell.Transform.LocalPosition = new(startPosition.X + x * spacing, startPosition.Y + y * spacing, 0);
                grid[x, y] = cell;
            }
        }
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>Null outside of the board.</summary>
    public Cell? GetCell(GridCoordinate coordinate) => GetCell(coordinate.x, coordinate.y);

    /// <summary>
    /// The cast turns a negative number into a huge one, so one comparison per axis covers both
    /// edges: -1 becomes 4294967295, which isn't below Width.
    /// </summary>
    public Cell? GetCell(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height ? grid[x, y] : null;

    public GridCoordinate? GetTileCoord(ITile tile)
    {
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                if (grid[x, y].CellTile is { } cellTile && cellTile == tile) return new(x, y);
        return null;
    }

    /// <summary>The world position of a cell's centre. The coordinates may be outside the board.</summary>
    public Vector3 GetWorldPosition(int x, int y)
    {
        // The offsets are added without the root's rotation or scale, so the result fits the cells
        // only while the board is neither turned nor scaled.
        var root = Transform.Position;
        return new(root.X + startPosition.X + Spacing * x, root.Y + startPosition.Y + Spacing * y, 0);
    }

    /// <summary>
    /// Looks up the cell's own coordinate and compares, so a cell of another board is rejected even
    /// if its coordinate exists here.
    /// </summary>
    public bool CellInGrid(Cell cell) => GetCell(cell.CellCoordinate) == cell;
}
