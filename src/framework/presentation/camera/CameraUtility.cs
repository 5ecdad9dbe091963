namespace Kestra.Vantrel.CameraTools;

public static class CameraUtility
{
    /// <summary>Half the height that a view needs in order to show the whole area.</summary>
    public static float CalculateOrthographicSize(CameraTargetInfo info, float aspect)
    {
        float height = info.CaptureDiagonal / MathF.Sqrt(info.CaptureAspect * info.CaptureAspect + 1);
        return info.CaptureAspect > aspect ? height * .5f * info.CaptureAspect / aspect : height * .5f;
    }

    /// <summary>Returns a target that frames a rectangle in the transform's plane.</summary>
    public static CameraTargetInfo GetTargetInfo(Rect r, Transform t) => GetTargetInfo(r, t, t.EulerAngles);

    /// <summary>Returns a target that frames the rectangle as if the transform had the given rotation.</summary>
    public static CameraTargetInfo GetTargetInfo(Rect r, Transform t, Vector3 eulers)
    {
        var scale = t.LossyScale;
        var rotation = Angles.FromEuler(eulers);
        var lowerLeft = t.Position + Vector3.Transform(new Vector3(r.Min, 0) * scale, rotation);
        var upperRight = t.Position + Vector3.Transform(new Vector3(r.Max, 0) * scale, rotation);
        return new((lowerLeft + upperRight) / 2, eulers, r.Width * scale.X / r.Height / scale.Y, Vector3.Distance(lowerLeft, upperRight));
    }

    /// <summary>Returns the world positions of the lower left, upper left, lower right and upper right corner.</summary>
    public static Vector3[] LocalPlaneToWorldVerts(Rect r, Transform t) =>
        [t.ToWorld(new(r.Min, 0)), t.ToWorld(new(r.X, r.Top, 0)), t.ToWorld(new(r.Right, r.Y, 0)), t.ToWorld(new(r.Max, 0))];

    /// <summary>Returns the axis-aligned bounding box of a rectangle in the transform's plane.</summary>
    public static (Vector3 Min, Vector3 Max) LocalPlaneToWorldBounds(Rect r, Transform t)
    {
        var corners = LocalPlaneToWorldVerts(r, t);
        return (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
    }
}
