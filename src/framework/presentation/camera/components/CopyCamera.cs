namespace Vell.Framework.Presentation;

/// <summary>Copies the position and projection of one camera to another before it renders. Its layers, render order and clearing aren't changed.</summary>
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
