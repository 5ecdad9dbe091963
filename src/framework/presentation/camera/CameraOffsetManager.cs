using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.CameraTools;

public sealed class CameraOffsetLens : Lens
{
    public float Priority { get; set; }
    public Vector3 Offset { get; set; }
}

/// <summary>Moves the camera by the requested offset with the highest priority.</summary>
public sealed class CameraOffsetManager : AdditiveCameraTarget
{
    readonly LensManager<CameraOffsetLens> CameraOffsetLenses = new();
    Vector3 offset;

    // Below the camera shake, which uses layer 100.
    public CameraOffsetManager() => OffsetLayer = 95;

    protected override Vector3 CurrentOffset => offset;

    /// <summary>Requests an offset until the lens is finished. Among equal priorities, the oldest request applies.</summary>
    public CameraOffsetLens RequestOffset(Vector3 offset, float priority)
    {
        var lens = CameraOffsetLenses.CreateLens();
        (lens.Offset, lens.Priority) = (offset, priority);
        return lens;
    }

    protected override void Frame() => offset = CameraOffsetLenses.Winner(static lens => lens.Priority)?.Offset ?? Vector3.Zero;
}
