namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>A value for each cell of a board, stored row by row from the bottom.</summary>
public class GenericGridPattern<T>
{
    [Authored] int width, height;
    [Authored] T[] grid = [];

    public GenericGridPattern() { }

    public GenericGridPattern(int width, int height) => (this.width, this.height, grid) = (width, height, new T[width * height]);

    public int Width => width;
    public int Height => height;
    public T[] Grid => grid;

    public T this[int x, int y]
    {
        get => grid[ConvertCoordToArrayIndex(x, y)];
        set => grid[ConvertCoordToArrayIndex(x, y)] = value;
    }

    public int ConvertCoordToArrayIndex(int x, int y) => x + y * width;
}
