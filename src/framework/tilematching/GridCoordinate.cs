/*
 * Integer board positions that also serve as offsets and sizes, so components may be negative,
 * with arithmetic that works on x and y separately.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>A place on a board: x grows to the right, y upward; (0, 0) is the lower left cell.</summary>
public readonly record struct GridCoordinate(int x, int y)
{
    public static GridCoordinate zero => default;

    public float sqrMagnitude => x * x + y * y;
    public float magnitude => MathF.Sqrt(sqrMagnitude);

    /// <summary>
    /// Agrees with the record's equality, but isn't unique: (1, 2) and (2, 1) both give 3, and
    /// every (n, n) gives 0.
    /// </summary>
    public override int GetHashCode() => x ^ y;

    public static GridCoordinate operator +(GridCoordinate a, GridCoordinate b) => new(a.x + b.x, a.y + b.y);
    public static GridCoordinate operator -(GridCoordinate a, GridCoordinate b) => new(a.x - b.x, a.y - b.y);
    public static GridCoordinate operator *(GridCoordinate a, int factor) => new(a.x * factor, a.y * factor);
    public static GridCoordinate operator *(int factor, GridCoordinate a) => a * factor;

    /// <summary>
    /// Taken per component, so the result can differ from both arguments: (1, 5) and (3, 2) give
    /// (3, 5).
    /// </summary>
    public static GridCoordinate Max(GridCoordinate p1, GridCoordinate p2) => new(Math.Max(p1.x, p2.x), Math.Max(p1.y, p2.y));
    public static GridCoordinate Min(GridCoordinate p1, GridCoordinate p2) => new(Math.Min(p1.x, p2.x), Math.Min(p1.y, p2.y));
}
