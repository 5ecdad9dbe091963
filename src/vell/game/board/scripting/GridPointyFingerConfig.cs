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

    protected override void InitializedThenEnabled()
    {
        EndFinger();
        Vector3[] places = [.. PointyFingerGridCoords.Select(at => gridInfo.GetCellScreenLocation(at, CellScreenPositionLocation.Center))];
        myPointyFinger = pointyFingerFactory.Create(places, uiCamera.Camera, Loop, null);
        myPointyFinger.OverrideRotationAndScale(offsetRotation, overrideScale);
    }

    protected override void Deactivated() => EndFinger();

    void EndFinger()
    {
        myPointyFinger.IfAlive()?.EndPointyFinger();
        myPointyFinger = null;
    }
}
