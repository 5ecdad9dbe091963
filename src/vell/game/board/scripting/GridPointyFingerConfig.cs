using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Menu;

namespace Vell.Game.Board;

/// <summary>While it is enabled, a finger shows the way over some cells of the board.</summary>
public sealed class GridPointyFingerConfig : VantrelInitializableBehaviour
{
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly UICamera uiCamera = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;

    [Authored] public List<GridCoordinate> PointyFingerGridCoords = [];
    [Authored] public bool Loop = true;

    /// <summary>In degrees.</summary>
    [Authored] public float offsetRotation;
    [Authored] public Vector3 overrideScale = Vector3.One;

    PointyFinger? myPointyFinger;

    /// <summary>The positions of the cells on the screen when the finger was created.</summary>
    Vector3[] screenPositions = [];

    protected override void InitializedThenEnabled()
    {
        PointyFinger.End(ref myPointyFinger);
        screenPositions = [.. PointyFingerGridCoords.Select(GetScreenPosition)];
        myPointyFinger = pointyFingerFactory.Create(screenPositions, uiCamera.Camera, Loop, layer: null);
        myPointyFinger.OverrideRotationAndScale(offsetRotation, overrideScale);
    }

    /// <summary>Replaces the finger when the cells have moved on the screen, because it can't follow them.</summary>
    protected override void Frame()
    {
        if (myPointyFinger.IsAlive() && screenPositions.Length > 0 && screenPositions[0] != GetScreenPosition(PointyFingerGridCoords[0])) InitializedThenEnabled();
    }

    protected override void Deactivated() => PointyFinger.End(ref myPointyFinger);

    Vector3 GetScreenPosition(GridCoordinate cell) => gridInfo.GetCellScreenLocation(cell, CellScreenPositionLocation.Center);
}
