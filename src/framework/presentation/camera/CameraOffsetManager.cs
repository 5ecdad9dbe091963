using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.CameraTools;

public sealed class CameraOffsetLens : Lens
{
    public float Priority { get; set; }
    public Vector3 Offset { get; set; }
}

/// <summary>Moves the camera by the most important of the offsets that are asked for.</summary>
public sealed class CameraOffsetManager : AdditiveCameraTarget
{
    readonly LensManager<CameraOffsetLens> CameraOffsetLenses = new();
    Vector3 offset;

    public CameraOffsetManager() => OffsetLayer = 95;

    protected override Vector3 CurrentOffset => offset;

    /// <summary>Counts until the lens is finished; of equal priorities the first counts.</summary>
    public CameraOffsetLens RequestOffset(Vector3 offset, float priority)
    {
        var lens = CameraOffsetLenses.CreateLens();
        (lens.Offset, lens.Priority) = (offset, priority);
        return lens;
    }

    protected override void Frame() => offset = CameraOffsetLenses.Winner(static lens => lens.Priority)?.Offset ?? Vector3.Zero;
}
