using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

public enum CellScreenPositionLocation { Center = 0, BottomLeft = 1, TopRight = 2, TopLeft = 3, BottomRight = 4 }

/// <summary>Provides the state and the events of the battle's board.</summary>
public interface IGridInfo
{
    event Action? GridInitialized;

    IGridEvents GridEvents { get; }
    ITileTapMessaging TapTileMessaging { get; }
    CellDragHandler CellDragHandler { get; }
    int GridWidth { get; }
    int GridHeight { get; }

    /// <summary>Returns a point of a cell on the screen, in pixels. Its z is the distance from the camera.</summary>
    Vector3 GetCellScreenLocation(GridCoordinate coordinate, CellScreenPositionLocation location);
}
