namespace Vell.Engine;

/// <summary>
/// Moves a virtual camera along its own axes so that what it follows stands at a place of the screen, and a whole group fits in.
/// </summary>
public sealed class CameraFraming : Component
{
    CameraPose current;
    bool isPlaced;

    [Authored] public CameraTargetGroup? Group;

    /// <summary>Followed when there is no group.</summary>
    [Authored] public Transform? Target;

    /// <summary>Where it stands: 0 is the left edge, 1 the right one.</summary>
    [Authored] public float ScreenX = .5f;

    /// <summary>0 is the lower edge, 1 the upper one.</summary>
    [Authored] public float ScreenY = .5f;

    /// <summary>The share of the view that a group fills.</summary>
    [Authored] public float GroupSize = .8f;

    /// <summary>From the camera to what it follows; a single target is always seen from the least distance.</summary>
    [Authored] public float MinDistance = 10;
    [Authored] public float MaxDistance = 100;

    /// <summary>
    /// How far it may go to each side of the virtual camera's own place when it is closest; from the farthest it looks straight ahead, where
    /// all the scenery fits in.
    /// </summary>
    [Authored] public float SideRoom = float.PositiveInfinity;

    /// <summary>Limits of an orthographic view, which fits groups by its size.</summary>
    [Authored] public float MinOrthographicSize = 1;
    [Authored] public float MaxOrthographicSize = 100;

    /// <summary>Seconds until about two thirds of the way are done.</summary>
    [Authored] public float Damping = .3f;

    /// <summary>Stands at its place at once in the next frame.</summary>
    public void SnapNextFrame() => isPlaced = false;

    internal CameraPose Follow(CameraPose pose, Camera camera)
    {
        if (Locate(pose.Rotation) is not { } seen) return isPlaced ? current : pose;
        var goal = Frame(pose, camera, seen.Center, seen.Size / Math.Max(GroupSize, .01f));
        float part = isPlaced && Damping > 0 ? 1 - MathF.Exp(-World.Time.Delta / Damping) : 1;
        current = isPlaced ? CameraPose.Blend(current, goal, part) : goal;
        isPlaced = true;
        return current;
    }

    (Vector3 Center, Vector2 Size)? Locate(Quaternion view)
    {
        if (Group.IsAlive()) return Group.GetBounds(view);
        return Target.IsAlive() ? (Target.Position, Vector2.Zero) : null;
    }

    CameraPose Frame(CameraPose pose, Camera camera, Vector3 center, Vector2 size)
    {
        float aspect = camera.Aspect, halfHeight = Math.Max(size.Y, size.X / aspect) / 2, distance = MinDistance;
        if (camera.IsOrthographic) halfHeight = Math.Clamp(halfHeight, MinOrthographicSize, MaxOrthographicSize);
        else
        {
            float slope = MathF.Tan(pose.FieldOfView * MathF.PI / 360);
            distance = Math.Clamp(halfHeight / slope, MinDistance, MaxDistance);
            halfHeight = distance * slope;
        }
        var aside = new Vector3((.5f - ScreenX) * 2 * halfHeight * aspect, (.5f - ScreenY) * 2 * halfHeight, -distance);
        var place = center + Vector3.Transform(aside, pose.Rotation);
        if (float.IsFinite(SideRoom))
        {
            var right = Vector3.Transform(Vector3.UnitX, pose.Rotation);
            float away = Vector3.Dot(place - pose.Position, right);
            float room = SideRoom * (MaxDistance - distance) / Math.Max(MaxDistance - MinDistance, .01f);
            place += right * (Math.Clamp(away, -room, room) - away);
        }
        return pose with
        {
            Position = place,
            OrthographicSize = camera.IsOrthographic ? halfHeight : pose.OrthographicSize,
        };
    }
}
