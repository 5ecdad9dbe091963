namespace Vell.Arena;

/// <summary>The path on which an alien goes round the middle of the ring.</summary>
/// <param name="EllipseScale">Scales the path along the z axis. 1 is a circle.</param>
/// <param name="OffsetDegrees">Turns the whole path.</param>
/// <param name="VelocityScaleDegrees">Multiplies the speed. A factor, not an angle.</param>
/// <param name="DistanceAlongPathDegrees">How far ahead the alien is on its path.</param>
public readonly record struct TorkEllipticalPath(
    float EllipseScale, float OffsetDegrees, float VelocityScaleDegrees, float DistanceAlongPathDegrees)
{
    public static TorkEllipticalPath Default => new(EllipseScale: 1, OffsetDegrees: 0, VelocityScaleDegrees: 1, DistanceAlongPathDegrees: 0);
    public static TorkEllipticalPath Zero => default;

    // The sum of several paths, each multiplied by its weight, blends the clips of a timeline.
    public static TorkEllipticalPath operator +(in TorkEllipticalPath a, in TorkEllipticalPath b) => new(
        a.EllipseScale + b.EllipseScale, a.OffsetDegrees + b.OffsetDegrees, a.VelocityScaleDegrees + b.VelocityScaleDegrees,
        a.DistanceAlongPathDegrees + b.DistanceAlongPathDegrees);

    public static TorkEllipticalPath operator *(in TorkEllipticalPath path, float factor) => new(
        path.EllipseScale * factor, path.OffsetDegrees * factor, path.VelocityScaleDegrees * factor, path.DistanceAlongPathDegrees * factor);
}
