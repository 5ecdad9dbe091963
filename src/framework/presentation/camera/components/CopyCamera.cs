namespace Vell.Framework.Presentation;

/// <summary>Keeps a camera looking as another one does; what it draws, when, and how it clears stay its own.</summary>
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
