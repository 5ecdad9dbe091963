namespace Vell.Engine;

/// <summary>
/// A rig that gives the camera on its object the pose of the most important virtual camera, and blends when another one takes over.
/// </summary>
// After the components that move objects, so that the camera follows their new positions.
[CallbackOrder(Late = 300)]
public sealed class CameraRig : Component
{
    CameraPose blendStart, currentPose;
    float blendedSeconds;

    /// <summary>The duration of a blend; 0 cuts at once.</summary>
    [Authored] public float BlendSeconds = 1;

    /// <summary>Only virtual cameras on one of these layers are used.</summary>
    [Authored] public uint LayerMask = Layers.Everything;

    /// <summary>
    /// The virtual camera with the highest priority; of equal ones, the latest to become active. When none is left, the last one is kept
    /// and the camera stays where it is.
    /// </summary>
    public VirtualCamera? Live { get; private set; }
    public bool IsBlending => Live.IsAlive() && blendedSeconds < BlendSeconds;

    protected override void LateFrame()
    {
        if (Get<Camera>() is not { } camera || FindLive() is not { } next) return;
        bool isFirst = Live == null;
        if (next != Live)
        {
            // The first virtual camera has nothing to blend from.
            (Live, blendStart, blendedSeconds) = (next, currentPose, isFirst ? BlendSeconds : 0);
            next.Framing?.SnapNextFrame();
        }
        else blendedSeconds += World.Time.Delta;

        currentPose = next.Framing is { } framing && framing.IsActiveAndEnabled ? framing.Follow(next.Pose, camera) : next.Pose;
        if (IsBlending) currentPose = CameraPose.Blend(blendStart, currentPose, Ease(blendedSeconds / BlendSeconds));
        (camera.Transform.Position, camera.Transform.Rotation) = (currentPose.Position, currentPose.Rotation);
        (camera.FieldOfView, camera.OrthographicSize) = (currentPose.FieldOfView, currentPose.OrthographicSize);
    }

    VirtualCamera? FindLive()
    {
        VirtualCamera? best = null;
        foreach (var candidate in World.Renderers.VirtualCameras)
            if ((LayerMask >> candidate.Object.Layer & 1) != 0 && !(best?.Priority > candidate.Priority)) best = candidate;
        return best;
    }

    static float Ease(float progress) => progress * progress * (3 - 2 * progress);
}
