namespace Vell.Game.WorldMap;

/// <summary>On a planet that a camera flies around: what it sounds like there, and the way of the camera, in parts from 0 to 1.</summary>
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

/// <summary>What a whole galaxy sounds like.</summary>
public sealed class GalaxyBackground : Component
{
    [Authored] internal AudioClip? soundBackgroundLooping;

    public AudioClip? SoundBackgroundLooping => soundBackgroundLooping;
}
