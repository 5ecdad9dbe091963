namespace Vell.Game.WorldMap;

/// <summary>Turns an object of the planets' world towards whoever looks at it.</summary>
[CallbackOrder(Late = 500)]
public sealed class GRBWorldMapFaceBackgroundCamera : Component
{
    [Inject] readonly IWorldMapCameraSourceProvider cameraSourceProvider = null!;

    protected override void LateFrame() => Transform.Rotation = Angles.LookAlong(-cameraSourceProvider.PlanetaryRawCamera.Transform.Forward);
}
