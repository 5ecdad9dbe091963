namespace Kestra.Vantrel.CameraTools;

/// <summary>The values that one or several layers add to a camera. This is a mutable struct.</summary>
public record struct CameraSimulationBasis
{
    /// <summary>The point that the camera looks at.</summary>
    public Vector3 FocalPosition;

    /// <summary>The distance of the camera from that point.</summary>
    public float Zoom;
    public Quaternion Rotation;
    public float OrthoSize;

    public static CameraSimulationBasis Default => new() { Rotation = Quaternion.Identity };

    public void ApplyOffset(CameraSimulation layer) => Add(layer.Current);

    /// <summary>Adds the values of another layer on top.</summary>
    public void Add(in CameraSimulationBasis other)
    {
        FocalPosition += other.FocalPosition;
        Zoom += other.Zoom;
        Rotation *= other.Rotation;
        OrthoSize += other.OrthoSize;
    }

    /// <summary>Subtracts the values of the layers below, which leaves the offset from them.</summary>
    public void Subtract(in CameraSimulationBasis other)
    {
        FocalPosition -= other.FocalPosition;
        Zoom -= other.Zoom;
        Rotation = Quaternion.Conjugate(other.Rotation) * Rotation;
        OrthoSize -= other.OrthoSize;
    }

    public void Reverse()
    {
        FocalPosition = -FocalPosition;
        Zoom = -Zoom;
        Rotation = Quaternion.Conjugate(Rotation);
        OrthoSize = -OrthoSize;
    }
}
