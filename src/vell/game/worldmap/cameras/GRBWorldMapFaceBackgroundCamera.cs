namespace Vell.Game.WorldMap;

/// <summary>Turns an object in the planets' world towards the camera.</summary>
[CallbackOrder(Late = 500)]
public sealed class GRBWorldMapFaceBackgroundCamera : Component
{
    [Inject] readonly IWorldMapCameraSourceProvider cameraSourceProvider = null!;

    protected override void LateFrame() => Transform.Rotation = Angles.LookAlong(-cameraSourceProvider.PlanetaryRawCamera.Transform.Forward);
}
