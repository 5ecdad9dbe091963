namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// A request to a camera layer, valid until it is finished. The layer uses the target from the handle with the highest priority that has one.
/// The same goes for the configuration, which may therefore come from another handle.
/// </summary>
public sealed class CameraOverrideHandle : Component
{
    public bool IsFinished { get; private set; }
    public float Priority { get; set; }
    public ICameraTargetInfoSource? Target { get; set; }
    public ICameraConfig? Config { get; set; }

    public void Finish()
    {
        IsFinished = true;
        Destroy();
    }
}
