namespace Vell.Game.WorldMap;

/// <summary>Turns an object behind the map towards the camera that shows the planet. Runs after the camera has been placed.</summary>
[CallbackOrder(Late = 500)]
public sealed class GRBWorldMapFaceBackgroundCamera : Component
{
    [Inject] readonly IWorldMapCameraSourceProvider cameraSourceProvider = null!;

    protected override void LateFrame() => Transform.Rotation = Angles.LookAlong(-cameraSourceProvider.PlanetaryRawCamera.Transform.Forward);
}
