namespace Vell.Engine;

/// <summary>Looks along its own +z, y up, and draws what its layer mask lets through.</summary>
public sealed class Camera : Component
{
    [Authored] public float FieldOfView = 60;
    [Authored] public bool IsOrthographic;

    /// <summary>Half of the seen height, for orthographic cameras.</summary>
    [Authored] public float OrthographicSize = 5;
    [Authored] public float NearClip = .3f;
    [Authored] public float FarClip = 1000;

    /// <summary>Fractions of the screen, or of the target, from the lower left corner.</summary>
    [Authored] public Rect Viewport = new(0, 0, 1, 1);

    /// <summary>Cameras of a lower depth draw first.</summary>
    [Authored] public float Depth;
    [Authored] public uint LayerMask = Layers.Everything;

    /// <summary>Null keeps what cameras before it drew.</summary>
    [Authored] public Color? Background;
    [Authored] public bool IsMain;

    /// <summary>Draws the farthest first whatever the sorting orders say; for cameras of canvases with figures in between.</summary>
    [Authored] public bool SortsByDistance;

    /// <summary>Null: the screen.</summary>
    public RenderTexture? Target;

    public Vector2 PixelSize
    {
        get
        {
            var screen = World.Screen;
            return new Vector2(Target?.Width ?? screen.Width, Target?.Height ?? screen.Height) * Viewport.Size;
        }
    }

    public float Aspect => PixelSize is { Y: > 0 } size ? size.X / size.Y : 1;

    /// <summary>World to camera space: x right, y up, z ahead. The camera's own scale does not count.</summary>
    public Matrix View
    {
        get
        {
            var turn = Matrix.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            return Matrix.CreateTranslation(-Transform.Position) * turn;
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
            float height = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            return new(height / Aspect, 0, 0, 0, 0, height, 0, 0, 0, 0, FarClip / depth, 1, 0, 0, -NearClip * FarClip / depth, 0);
        }
    }

    public Matrix ViewProjection => View * Projection;

    /// <summary>The size of what the camera sees at a distance ahead.</summary>
    public Vector2 SizeAt(float distance)
    {
        float height = IsOrthographic ? OrthographicSize * 2 : 2 * distance * MathF.Tan(FieldOfView * MathF.PI / 360);
        return new(height * Aspect, height);
    }

    /// <summary>Pixels of the screen from its lower left corner; z is the distance ahead of the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var size = SizeAt(seen.Z);
        var (pixels, origin) = Pixels;
        return new(origin.X + (seen.X / size.X + .5f) * pixels.X, origin.Y + (seen.Y / size.Y + .5f) * pixels.Y, seen.Z);
    }

    /// <summary>The world point behind a pixel of the screen, at <c>z</c> ahead of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 pixel)
    {
        var size = SizeAt(pixel.Z);
        var (pixels, origin) = Pixels;
        var seen = new Vector3(((pixel.X - origin.X) / pixels.X - .5f) * size.X, ((pixel.Y - origin.Y) / pixels.Y - .5f) * size.Y, pixel.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    /// <summary>The ray through a pixel of the screen; its direction has length 1.</summary>
    public Ray ScreenRay(Vector2 pixel)
    {
        var near = ScreenToWorld(new(pixel, NearClip));
        return new(near, Vector3.Normalize(ScreenToWorld(new(pixel, NearClip + 1)) - near));
    }

    /// <summary>The screen's main camera; null: none is active.</summary>
    public static Camera? Main => World.Current.Renderers.MainCamera;

    /// <summary>Looks from the same place through the same lens as another camera; what it draws, and when, stays its own.</summary>
    public void CopyViewFrom(Camera other)
    {
        (Transform.Position, Transform.Rotation) = (other.Transform.Position, other.Transform.Rotation);
        (FieldOfView, IsOrthographic, OrthographicSize) = (other.FieldOfView, other.IsOrthographic, other.OrthographicSize);
        (NearClip, FarClip, Viewport, Target) = (other.NearClip, other.FarClip, other.Viewport, other.Target);
    }

    protected override void Activated() => World.Renderers.Add(this);
    protected override void Deactivated() => World.Renderers.Remove(this);

    (Vector2 Size, Vector2 Origin) Pixels
    {
        get
        {
            var size = PixelSize;
            var full = Target != null ? new Vector2(Target.Width, Target.Height) : new Vector2(World.Screen.Width, World.Screen.Height);
            return (size, full * Viewport.Min);
        }
    }
}

/// <summary>A line from a point; <see cref="Direction"/> has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray meets the plane through a point; null: it runs along it or away.</summary>
    public Vector3? IntersectPlane(Vector3 point, Vector3 normal)
    {
        float along = Vector3.Dot(Direction, normal);
        if (MathF.Abs(along) < 1e-9f) return null;
        float distance = Vector3.Dot(point - Origin, normal) / along;
        return distance < 0 ? null : At(distance);
    }
}
