namespace Vell.Framework.Presentation;

/// <summary>
/// Copies the position and projection of one camera to another, before the camera on the same object renders. The layers, the render order and
/// the clearing of the other camera aren't changed.
/// </summary>
public sealed class CopyCamera : Component
{
    [Authored] public Camera? targetCamera;
    [Authored] public Camera? sourceCamera;

    protected override void Activated() => World.Renderers.OnBeforeCamera += Copy;
    protected override void Deactivated() => World.Renderers.OnBeforeCamera -= Copy;

    void Copy(Camera camera)
    {
        if (camera.Object == Object && targetCamera.IsAlive() && sourceCamera.IsAlive()) targetCamera.CopyViewFrom(sourceCamera);
    }
}
