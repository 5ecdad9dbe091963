namespace Kestra.Vantrel.CameraTools;

/// <summary>The position of a camera and its rotation as Euler angles in degrees.</summary>
public readonly record struct CameraHeading(Vector3 CameraPosition, Vector3 CameraEulers)
{
    const float ToRadians = .017453292f;

    /// <summary>Calculates the position from which the whole area fits into the view, either by its height or by its width.</summary>
    public CameraHeading(CameraTargetInfo info, float fieldOfView, float cameraAspect) : this(info.CapturePosition, info.CaptureEulers)
    {
        float distance = CameraUtility.CalculateOrthographicSize(info, cameraAspect) / MathF.Tan(fieldOfView * ToRadians * .5f);
        CameraPosition -= Vector3.Transform(new(0, 0, distance), Angles.FromEuler(info.CaptureEulers));
    }

    public static CameraHeading FromTargetInfo(Camera camera, CameraTargetInfo info) => new(info, camera.FieldOfView, camera.Aspect);
}
