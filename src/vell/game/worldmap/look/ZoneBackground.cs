namespace Vell.Game.WorldMap;

/// <summary>
/// The sound of a planet, and the orbit of the camera around it. The curves run from 0 at the beginning of the orbit to 1 at its end. The picture behind
/// a planet is a <see cref="WorldMapZoneBackground"/>.
/// </summary>
public sealed class ZoneBackground : Component
{
    [Authored] internal float orbitRotationDegrees = 60;
    [Authored] internal Curve orbitCamHeight = Curve.Line(0, 0, 1, 0);
    [Authored] internal Curve orbitCamHorizontalDistance = Curve.Line(0, 1, 1, 1);
    [Authored] internal AudioClip? soundBackgroundLooping;

    public float OrbitRotationDegrees => orbitRotationDegrees;
    public AudioClip? SoundBackgroundLooping => soundBackgroundLooping;

    public float OrbitCameraHeightForT(float t) => orbitCamHeight.Evaluate(t);
    public float OrbitCameraHorizontalDistanceForT(float t) => orbitCamHorizontalDistance.Evaluate(t);
}

/// <summary>The background sound of a whole galaxy.</summary>
public sealed class GalaxyBackground : Component
{
    [Authored] internal AudioClip? soundBackgroundLooping;

    public AudioClip? SoundBackgroundLooping => soundBackgroundLooping;
}
