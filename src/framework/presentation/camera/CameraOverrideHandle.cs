namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// A request to a layer of a camera, in force until it is finished. The target comes from the most important handle that has one, and
/// so does the configuration: not always from the same.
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
