namespace Vell.Game.WorldMap;

public interface IWorldMapTouchQuerier
{
    /// <summary>Returns the point on the map that is under a pixel of the screen.</summary>
    Vector3 GetScrollPlanePosition(Vector2 screenPos);
}

/// <inheritdoc cref="IWorldMapTouchQuerier"/>
public sealed class VellWorldMapTouchQuerier : Component, IWorldMapTouchQuerier
{
    [Inject] readonly IWorldMapCameraSourceProvider cameraSourceProvider = null!;
    [Inject] readonly ProgressionMapArea nodeLayoutContainer = null!;

    public Vector3 GetScrollPlanePosition(Vector2 screenPos) =>
        cameraSourceProvider.NodeRawCamera.ScreenRay(screenPos).IntersectPlane(nodeLayoutContainer.Transform.Position, -Vector3.UnitZ) ?? Vector3.Zero;
}
