namespace Vell.Engine;

/// <summary>
/// The framing of a virtual camera. It moves the camera along its own axes, so that its target appears at a given point of the screen, and a
/// whole group fits into the view.
/// </summary>
public sealed class CameraFraming : Component
{
    CameraPose current;
    bool hasPose;

    [Authored] public CameraTargetGroup? Group;

    /// <summary>The target to follow if there is no group.</summary>
    [Authored] public Transform? Target;

    /// <summary>The target's place on the screen: 0 is the left edge, 1 the right one.</summary>
    [Authored] public float ScreenX = .5f;

    /// <summary>The target's place on the screen: 0 is the lower edge, 1 the upper one.</summary>
    [Authored] public float ScreenY = .5f;

    /// <summary>The fraction of the view that a group fills.</summary>
    [Authored] public float GroupSize = .8f;

    /// <summary>The limits of the distance from the camera to its target. A single target is always seen from the least distance.</summary>
    [Authored] public float MinDistance = 10;
    [Authored] public float MaxDistance = 100;

    /// <summary>
    /// How far the camera may move to each side of the virtual camera's own place at the least distance. At the greatest distance it may
    /// not move at all: it looks straight ahead, so that all the scenery fits in.
    /// </summary>
    [Authored] public float SideRoom = float.PositiveInfinity;

    /// <summary>The limits of an orthographic view, whose size is adapted to a group.</summary>
    [Authored] public float MinOrthographicSize = 1;
    [Authored] public float MaxOrthographicSize = 100;

    /// <summary>The seconds after which about two thirds of the way to the target are done.</summary>
    [Authored] public float Damping = .3f;

    /// <summary>Moves the camera to its target at once in the next frame, without damping.</summary>
    public void SnapNextFrame() => hasPose = false;

    internal CameraPose Follow(CameraPose pose, Camera camera)
    {
        if (Locate(pose.Rotation) is not { } bounds) return hasPose ? current : pose;
        var goal = FrameTarget(pose, camera, bounds.Center, bounds.Size / Math.Max(GroupSize, .01f));
        float amount = hasPose && Damping > 0 ? 1 - MathF.Exp(-World.Time.Delta / Damping) : 1;
        current = hasPose ? CameraPose.Blend(current, goal, amount) : goal;
        hasPose = true;
        return current;
    }

    /// <summary>Returns the centre and size of the target; null if there is none.</summary>
    (Vector3 Center, Vector2 Size)? Locate(Quaternion view)
    {
        if (Group.IsAlive()) return Group.GetBounds(view);
        return Target.IsAlive() ? (Target.Position, Vector2.Zero) : null;
    }

    /// <summary>Returns the pose from which the target appears in its place.</summary>
    CameraPose FrameTarget(CameraPose pose, Camera camera, Vector3 center, Vector2 size)
    {
        float aspect = camera.Aspect, halfHeight = Math.Max(size.Y, size.X / aspect) / 2, distance = MinDistance;
        if (camera.IsOrthographic) halfHeight = Math.Clamp(halfHeight, MinOrthographicSize, MaxOrthographicSize);
        else
        {
            // Half the height of the view at distance 1. The field of view is in degrees.
            float slope = MathF.Tan(pose.FieldOfView * MathF.PI / 360);
            distance = Math.Clamp(halfHeight / slope, MinDistance, MaxDistance);
            halfHeight = distance * slope;
        }
        var offset = new Vector3((.5f - ScreenX) * 2 * halfHeight * aspect, (.5f - ScreenY) * 2 * halfHeight, -distance);
        var position = center + Vector3.Transform(offset, pose.Rotation);
        if (float.IsFinite(SideRoom))
        {
            var right = Vector3.Transform(Vector3.UnitX, pose.Rotation);
            float sideOffset = Vector3.Dot(position - pose.Position, right);
            float maxSideOffset = SideRoom * (MaxDistance - distance) / Math.Max(MaxDistance - MinDistance, .01f);
            position += right * (Math.Clamp(sideOffset, -maxSideOffset, maxSideOffset) - sideOffset);
        }
        return pose with
        {
            Position = position,
            OrthographicSize = camera.IsOrthographic ? halfHeight : pose.OrthographicSize,
        };
    }
}
