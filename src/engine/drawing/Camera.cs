namespace Vell.Engine;

/// <summary>A camera that looks along its own +z, with y up, and draws the objects on the layers of its mask.</summary>
public sealed class Camera : Component
{
    /// <summary>The vertical angle of the view in degrees, for cameras that aren't orthographic.</summary>
    [Authored] public float FieldOfView = 60;
    [Authored] public bool IsOrthographic;

    /// <summary>Half the height of the view in world units, for orthographic cameras.</summary>
    [Authored] public float OrthographicSize = 5;
    [Authored] public float NearClip = .3f;
    [Authored] public float FarClip = 1000;

    /// <summary>The area to draw into, as fractions of the screen or the target from its lower left corner.</summary>
    [Authored] public Rect Viewport = new(0, 0, 1, 1);

    /// <summary>Cameras of a lower depth draw first.</summary>
    [Authored] public float Depth;
    [Authored] public uint LayerMask = Layers.Everything;

    /// <summary>The colour to clear with. Null keeps what earlier cameras have drawn.</summary>
    [Authored] public Color? Background;
    [Authored] public bool IsMain;

    /// <summary>
    /// Whether the farthest objects are drawn first, whatever their sorting orders. Meant for cameras that show canvases with figures in
    /// between.
    /// </summary>
    [Authored] public bool SortsByDistance;

    /// <summary>The texture to draw into; null for the screen.</summary>
    public RenderTexture? Target;

    /// <summary>The size of the area that the camera draws into, in pixels.</summary>
    public Vector2 PixelSize
    {
        get
        {
            var screen = World.Screen;
            return new Vector2(Target?.Width ?? screen.Width, Target?.Height ?? screen.Height) * Viewport.Size;
        }
    }

    public float Aspect => PixelSize is { Y: > 0 } size ? size.X / size.Y : 1;

    /// <summary>The matrix from world to camera space: x right, y up, z ahead. The camera's own scale is ignored.</summary>
    public Matrix View
    {
        get
        {
            var rotation = Matrix.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            return Matrix.CreateTranslation(-Transform.Position) * rotation;
        }
    }

    public Matrix Projection
    {
        get
        {
            float depth = FarClip - NearClip;
            if (IsOrthographic)
                return new(1 / (OrthographicSize * Aspect), 0, 0, 0, 0, 1 / OrthographicSize, 0, 0,
                    0, 0, 1 / depth, 0, 0, 0, -NearClip / depth, 1);
            float scale = 1 / MathF.Tan(HalfAngle);
            return new(scale / Aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, FarClip / depth, 1, 0, 0, -NearClip * FarClip / depth, 0);
        }
    }

    public Matrix ViewProjection => View * Projection;

    /// <summary>Returns the width and height of the view at a distance ahead of the camera.</summary>
    public Vector2 SizeAt(float distance)
    {
        float height = IsOrthographic ? OrthographicSize * 2 : 2 * distance * MathF.Tan(HalfAngle);
        return new(height * Aspect, height);
    }

    /// <summary>Converts a world point to pixels of the screen, from its lower left corner. z is the distance ahead of the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var cameraPoint = Vector3.Transform(point, View);
        var size = SizeAt(cameraPoint.Z);
        var (pixels, origin) = PixelArea;
        return new(origin.X + (cameraPoint.X / size.X + .5f) * pixels.X, origin.Y + (cameraPoint.Y / size.Y + .5f) * pixels.Y, cameraPoint.Z);
    }

    /// <summary>Converts a pixel of the screen to a world point. <c>z</c> is the distance ahead of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 pixel)
    {
        var size = SizeAt(pixel.Z);
        var (pixels, origin) = PixelArea;
        var cameraPoint = new Vector3(((pixel.X - origin.X) / pixels.X - .5f) * size.X, ((pixel.Y - origin.Y) / pixels.Y - .5f) * size.Y, pixel.Z);
        return Transform.Position + Vector3.Transform(cameraPoint, Transform.Rotation);
    }

    /// <summary>Returns the ray through a pixel of the screen. Its direction has length 1.</summary>
    public Ray ScreenRay(Vector2 pixel)
    {
        var nearPoint = ScreenToWorld(new(pixel, NearClip));
        return new(nearPoint, Vector3.Normalize(ScreenToWorld(new(pixel, NearClip + 1)) - nearPoint));
    }

    /// <summary>The active camera that is marked as the main one, otherwise the first; null if none is active.</summary>
    public static Camera? Main => World.Current.Renderers.MainCamera;

    /// <summary>Takes over the place, projection, viewport and target of another camera. What this camera draws, and when, stays the same.</summary>
    public void CopyViewFrom(Camera other)
    {
        (Transform.Position, Transform.Rotation) = (other.Transform.Position, other.Transform.Rotation);
        (FieldOfView, IsOrthographic, OrthographicSize) = (other.FieldOfView, other.IsOrthographic, other.OrthographicSize);
        (NearClip, FarClip, Viewport, Target) = (other.NearClip, other.FarClip, other.Viewport, other.Target);
    }

    protected override void Activated() => World.Renderers.Add(this);
    protected override void Deactivated() => World.Renderers.Remove(this);

    /// <summary>Half the field of view, in radians.</summary>
    float HalfAngle => FieldOfView * MathF.PI / 360;

    /// <summary>The area that the camera draws into, in pixels of the screen or the target.</summary>
    (Vector2 Size, Vector2 Origin) PixelArea
    {
        get
        {
            var size = PixelSize;
            var targetSize = Target != null ? new Vector2(Target.Width, Target.Height) : new Vector2(World.Screen.Width, World.Screen.Height);
            return (size, targetSize * Viewport.Min);
        }
    }
}

/// <summary>A ray from a point. <see cref="Direction"/> has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Returns where the ray meets the plane through a point. Null if it is parallel to the plane or leads away from it.</summary>
    public Vector3? IntersectPlane(Vector3 point, Vector3 normal)
    {
        float along = Vector3.Dot(Direction, normal);
        if (MathF.Abs(along) < 1e-9f) return null;
        float distance = Vector3.Dot(point - Origin, normal) / along;
        return distance < 0 ? null : At(distance);
    }
}
