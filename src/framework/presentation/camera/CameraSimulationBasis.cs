namespace Kestra.Vantrel.CameraTools;

/// <summary>What a layer adds to a camera, or what several layers add together; changed in place.</summary>
public record struct CameraSimulationBasis
{
    /// <summary>The point that the camera looks at.</summary>
    public Vector3 FocalPosition;

    /// <summary>How far behind that point it stands.</summary>
    public float Zoom;
    public Quaternion Rotation;
    public float OrthoSize;

    public static CameraSimulationBasis Default => new() { Rotation = Quaternion.Identity };

    public void ApplyOffset(CameraSimulation layer) => Add(layer.Current);

    /// <summary>Puts further offsets on top.</summary>
    public void Add(in CameraSimulationBasis b)
    {
        FocalPosition += b.FocalPosition;
        Zoom += b.Zoom;
        Rotation *= b.Rotation;
        OrthoSize += b.OrthoSize;
    }

    /// <summary>Takes away what lies below: what is left leads from there to here.</summary>
    public void Subtract(in CameraSimulationBasis b)
    {
        FocalPosition -= b.FocalPosition;
        Zoom -= b.Zoom;
        Rotation = Quaternion.Conjugate(b.Rotation) * Rotation;
        OrthoSize -= b.OrthoSize;
    }

    public void Reverse()
    {
        FocalPosition = -FocalPosition;
        Zoom = -Zoom;
        Rotation = Quaternion.Conjugate(Rotation);
        OrthoSize = -OrthoSize;
    }
}
