namespace Kestra.Vantrel.CameraTools;

public static class CameraUtility
{
    /// <summary>Half the height that a view needs in order to show the whole area.</summary>
    public static float CalculateOrthographicSize(CameraTargetInfo info, float aspect)
    {
        float height = info.CaptureDiagonal / MathF.Sqrt(info.CaptureAspect * info.CaptureAspect + 1);
        return info.CaptureAspect > aspect ? height * .5f * info.CaptureAspect / aspect : height * .5f;
    }

    /// <summary>Frames a rectangle in the plane of a transform.</summary>
    public static CameraTargetInfo GetTargetInfo(Rect r, Transform t) => GetTargetInfo(r, t, t.EulerAngles);

    /// <summary>The same, as if the transform were turned in another way.</summary>
    public static CameraTargetInfo GetTargetInfo(Rect r, Transform t, Vector3 eulers)
    {
        var scale = t.LossyScale;
        var turn = Angles.FromEuler(eulers);
        var a = t.Position + Vector3.Transform(new Vector3(r.Min, 0) * scale, turn);
        var b = t.Position + Vector3.Transform(new Vector3(r.Max, 0) * scale, turn);
        return new((a + b) / 2, eulers, r.Width * scale.X / r.Height / scale.Y, Vector3.Distance(a, b));
    }

    /// <summary>Lower left, upper left, lower right and upper right corner in the world.</summary>
    public static Vector3[] LocalPlaneToWorldVerts(Rect r, Transform t) =>
        [t.ToWorld(new(r.Min, 0)), t.ToWorld(new(r.X, r.Top, 0)), t.ToWorld(new(r.Right, r.Y, 0)), t.ToWorld(new(r.Max, 0))];

    /// <summary>The upright box around a rectangle in the plane of a transform.</summary>
    public static (Vector3 Min, Vector3 Max) LocalPlaneToWorldBounds(Rect r, Transform t)
    {
        var corners = LocalPlaneToWorldVerts(r, t);
        return (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
    }
}
